/*
 * Shows the garden of one home: the picture with a button on each bed, the details of the chosen
 * bed, and actions for the whole home. The chosen bed is not kept here but worked out from
 * ZEZO.sel, so garden and map share one selection. Planting, harvesting and fertilizing are done
 * by gardening.ts; if it reports success, a sound and a message follow and updateFilled redraws
 * the garden. Countdowns renew their own text, and a crop that reaches another stage causes a full
 * redraw.
 */
import type { Food } from '../../../../../records/leisure/food.ts';
import { bedAt, VO, vBed, vLot } from '../../../../../records/worlds/village/layout.ts';
import type { PlantedBed, VillageHome } from '../../../../../records/worlds/village/village.ts';
import { toast } from '../../../../core/message.ts';
import { sfx } from '../../../../core/sounds.ts';
import { zezoDraw } from '../../../../map/showing.ts';
import { ZEZO } from '../../../../map/state.ts';
import { coins } from '../../../../panel/coins.ts';
import { everySecond } from '../../../../panel/each-second.ts';
import { v3Btn } from '../../../../panel/kit.ts';
import { rise } from '../../../../panel/rise.ts';
import { showScreen } from '../../../../panel/screens.ts';
import { updateFilled } from '../../../../panel/updatable-parts.ts';
import { cityNow } from '../../../../shared/city-clock.ts';
import { el } from '../../../../shared/elements.ts';
import { dur, timeUntil } from '../../../../shared/format.ts';
import { FOOD, fHave, foodCatalogue, foodsText, isFoodKnown, loadFood } from '../../../leisure/food.ts';
import { foodPicture, withFood } from '../../../leisure/food-parts.ts';
import { isRipe, stageOf } from '../ripening.ts';
import { homeOf } from '../state.ts';
import { frameOf, type Garden, gardenOf, middleOfBed, paintGarden } from './garden-picture.ts';
import {
  cropsFor,
  emptyBeds,
  fertilize,
  harvest,
  hoursOf,
  plant,
  rememberSeed,
  seedsFor,
} from './gardening.ts';
import { nameOrSell } from './home-settings.ts';

/** Shows the player's garden, and what they can do with the selected bed. */
export function showGarden(card: HTMLElement, { id }: VillageHome, rebuild: () => void) {
  const fill = (place: HTMLElement) => {
    // Looks the home up again for every fill, because the object passed in may be outdated after
    // planting or harvesting. If the home is no longer found, nothing is filled in.
    const home = homeOf(id);
    if (home) fillGarden(place, home);
  };
  withFood(card, fill, rebuild, {
    now: () => isFoodKnown() && FOOD.d,
    read: () => loadFood(),
    failure: 'The garden could not be read.',
  });
}

function fillGarden(place: HTMLElement, home: VillageHome) {
  const garden = gardenOf(home);
  const chosen = chosenBed(home);
  const field = el('div', 'cgarden');
  const picture = el('canvas');
  field.append(picture);
  for (let bed = 1; bed <= home.beds; bed++) addBed(field, garden, home, { bed, isChosen: bed === chosen });
  place.append(field, ...showBed(home, chosen), actionsFor(home));
  paintGarden(picture, garden);
  // The stages as they are drawn now. The picture, the signs and the buttons depend on them, so
  // comparing them each second avoids redrawing while nothing has changed.
  const stages = stagesOf(home);
  everySecond(field, () => {
    if (stagesOf(home) !== stages) updateFilled();
  });
}

/** The number of the selected bed, or 0. */
function chosenBed({ id }: VillageHome) {
  const lot = vLot(id);
  // ZEZO.sel counts in cells of the whole map, and subtracting VO gives the village's own cells.
  // Beds are numbered from 1, which leaves 0 to mean that none is selected.
  return lot && ZEZO.sel ? bedAt(lot, ZEZO.sel.x - VO, ZEZO.sel.y - VO) : 0;
}

function choose({ id }: VillageHome, bed: number) {
  const lot = vLot(id);
  if (!lot) return;
  const [u, v] = vBed(lot, bed);
  // The reverse of chosenBed: VO is added again, so that the next fill finds this same bed.
  ZEZO.sel = { x: VO + u, y: VO + v };
  sfx('click');
  // The selection belongs to the map too, so both the map and the panel have to be drawn again.
  zezoDraw();
  updateFilled();
}

function stagesOf({ garden }: VillageHome) {
  // Joined into one text because two arrays are never equal with ===, even with the same stages in
  // them.
  return garden.map(stageOf).join();
}

function addBed(
  field: HTMLElement,
  garden: Garden,
  home: VillageHome,
  { bed, isChosen }: { bed: number; isChosen: boolean },
) {
  const planted = home.garden.find(({ b }) => b === bed);
  const button = el('button');
  button.type = 'button';
  // The button has no text of its own, so a screen reader depends on this label and on the pressed
  // state.
  button.ariaLabel = `Bed ${bed}: ${stateOf(planted)}`;
  button.ariaPressed = String(isChosen);
  button.onclick = () => choose(home, bed);
  const { width, height } = frameOf(garden);
  const [x, y] = middleOfBed(garden, bed);
  const sign = signOf(planted);
  // The sign is placed at the same point as its button. Percentages of the frame keep both on the
  // bed, whatever size the picture is shown at.
  for (const part of sign ? [button, sign] : [button]) {
    part.style.left = `${((100 * x) / width).toFixed(2)}%`;
    part.style.top = `${((100 * y) / height).toFixed(2)}%`;
  }
  // This is 100 × 64 / width, so the button covers 64 world pixels at any size of the picture.
  button.style.width = `${(6400 / width).toFixed(2)}%`;
  field.append(button);
  if (sign) field.append(sign);
}

function stateOf(planted?: PlantedBed) {
  if (!planted) return 'empty';
  const name = foodCatalogue.byCode.get(planted.c)?.name ?? planted.c;
  return isRipe(planted) ? `${name}, ripe` : `${name}, growing`;
}

/** The label above a bed: the ripe crop, or the time left. */
function signOf(planted?: PlantedBed) {
  if (!planted) return;
  if (isRipe(planted)) return el('i', 'cripe', foodCatalogue.byCode.get(planted.c)?.icon);
  const left = el('small');
  everySecond(left, () => {
    left.textContent = timeUntil(planted.r);
  });
  return left;
}

/** Tells what grows in a bed, and offers what the player can do there. */
function showBed(home: VillageHome, bed: number) {
  const planted = home.garden.find(({ b }) => b === bed);
  // No bed has number 0, so this is the hint for when nothing is selected.
  if (!bed) {
    const empty = emptyBeds(home).length;
    const count = empty === 1 ? '1 bed is empty.' : `${empty} beds are empty.`;
    return [el('p', null, `Tap a garden bed to plant or harvest. ${count}`)];
  }
  if (!planted) return [el('b', null, `Bed ${bed}: empty`), cropChoice(home, bed)];
  // A crop that is missing from the catalogue still gets a title, with its code as the name.
  const { icon, name } = foodCatalogue.byCode.get(planted.c) ?? { icon: '🌱', name: planted.c };
  const title = el('b', null, `Bed ${bed}: ${icon} ${name}`);
  const row = el('div', 'crow');
  if (isRipe(planted)) {
    v3Btn(row, '🧺 Harvest', (button) => harvestNow(button, home, planted), 'coin');
    return [title, row];
  }
  const left = el('p');
  everySecond(left, () => {
    left.textContent = `Ready in ${timeLeft(planted)}`;
  });
  // Can be pressed even with 0 fertilizer, since the press then leads to the shop.
  v3Btn(row, `🧪 Fertilize (${fHave('fertilizer')})`, () => fertilizeNow(home, planted), 'ghost');
  return [title, left, row];
}

/** Such as "2 h 5 min". */
function timeLeft({ r }: PlantedBed) {
  // Rounds up and stays at 1 or more, so a crop that is not yet ripe never shows 0 min: 61 seconds
  // left give 2, and 5 seconds give 1.
  const minutes = Math.max(1, Math.ceil((Date.parse(r) - cityNow()) / 60_000));
  const hours = Math.floor(minutes / 60);
  // 125 minutes become 2 h 5 min; below an hour, the hours are left out.
  return `${hours ? `${hours} h ` : ''}${minutes % 60} min`;
}

function fertilizeNow(home: VillageHome, planted: PlantedBed) {
  // Checked before fertilize is called, so that a player without any is told where to get it
  // instead of seeing no reaction.
  if (!fHave('fertilizer')) {
    toast('Buy fertilizer in the $KORL gear shop.');
    return showScreen('gear');
  }
  if (!fertilize(home, planted)) return;
  sfx('splash');
  toast('🧪 Growing twice as fast!');
  updateFilled();
}

function harvestNow(button: HTMLElement, home: VillageHome, bed?: PlantedBed) {
  // Without a bed, as from Harvest all, this covers the whole home. An empty text means that
  // nothing was harvested, so there is nothing to announce.
  const text = foodsText(harvest(home, bed));
  if (!text) return;
  sfx('cash');
  rise(button, text);
  toast(`🧺 ${text}`);
  updateFilled();
}

function plantNow(home: VillageHome, planted: { bed: number; crop: string }[]) {
  if (!plant(home, planted)) return;
  sfx('click');
  // The message names only the first crop and its time, even if Plant all has planted several
  // kinds.
  const food = foodCatalogue.byCode.get(planted[0]?.crop ?? '');
  if (food) toast(`🌱 ${food.name} planted · ready in ${timeFor(food)}`);
  updateFilled();
}

/** The actions for the whole home. */
function actionsFor(home: VillageHome) {
  const row = el('div', 'crow');
  const ripe = home.garden.filter(isRipe).length;
  const empty = emptyBeds(home);
  if (ripe) v3Btn(row, `🧺 Harvest all (${ripe})`, (button) => harvestNow(button, home), 'coin');
  // A single empty bed needs no button here, as it can be selected and planted on its own.
  if (empty.length > 1) {
    // The crops are chosen while drawing, and the press plants this same list. The price on the
    // button therefore belongs to exactly what gets planted.
    const planted = cropsFor(home, empty);
    const { coins: cost } = seedsFor(planted.map(({ crop }) => crop));
    const price = cost ? ` · ${coins(cost)}` : '';
    v3Btn(row, `🌱 Plant all ${empty.length}${price}`, () => plantNow(home, planted), 'ghost');
  }
  v3Btn(row, '✏️ Name / sell', (button) => nameOrSell(home, button), 'ghost');
  return row;
}

function cropChoice(home: VillageHome, bed: number) {
  const box = el('div', 'cseeds');
  box.role = 'group';
  box.ariaLabel = 'What you plant';
  const crops = foodCatalogue.foods.filter(({ kind }) => kind === 'crop');
  box.append(...crops.map((crop) => cropButton(home, bed, crop)));
  return box;
}

function timeFor(food: Food) {
  const hours = hoursOf(food);
  // Whole hours are shown as they are; other times go to dur in seconds, so 1.5 hours are passed
  // as 5400.
  return Number.isInteger(hours) ? `${hours} h` : dur(3600 * hours);
}

function cropButton(home: VillageHome, bed: number, food: Food) {
  const { code, name, seed_coins, yield: harvest } = food;
  // Seed packs are counted like foods, under the crop's code with seed_ in front.
  const packs = fHave(`seed_${code}`);
  // A crop can be planted if its seeds cost coins or if the player has a pack. Without either, it
  // stays in the list, but a press leads to the shop.
  const isMissing = !seed_coins && !packs;
  const button = el('button', isMissing ? 'off' : null);
  button.type = 'button';
  button.title = `${timeFor(food)} · ${harvest}× ${name}`;
  // The coin price goes first, so the number of packs appears only for crops that have no coin
  // price.
  const price = seed_coins ? coins(seed_coins) : packs ? `${packs} seeds` : '💎 seeds';
  button.append(foodPicture(food), el('b', null, name), el('span', null, price));
  button.append(el('small', null, `×${harvest} · ${timeFor(food)}`));
  button.onclick = () => {
    if (isMissing) {
      toast('Premium seeds are in the $KORL gear shop.');
      return showScreen('gear');
    }
    // Comes before planting, so the choice is remembered even if planting is then refused.
    rememberSeed(code);
    plantNow(home, [{ bed, crop: code }]);
  };
  return button;
}
