import type { Food } from '../../../../../records/leisure/food.ts';
import type { PlantedBed, VillageHome } from '../../../../../records/worlds/village/village.ts';
import { toast } from '../../../../core/message.ts';
import { sfx } from '../../../../core/sounds.ts';
import { coins } from '../../../../panel/coins.ts';
import { isDoublePress } from '../../../../panel/double-press.ts';
import { everySecond } from '../../../../panel/each-second.ts';
import { updateFilled } from '../../../../panel/fresh-places.ts';
import { v3Btn } from '../../../../panel/kit.ts';
import { rise } from '../../../../panel/rise.ts';
import { showScreen } from '../../../../panel/screens.ts';
import { el } from '../../../../shared/elements.ts';
import { dur, timeUntil } from '../../../../shared/format.ts';
import { FOOD, fHave, foodCatalogue, gainOf, isFoodKnown, loadFood } from '../../../leisure/food.ts';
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
  inHand,
  plant,
  seedsFor,
  takeInHand,
} from './gardening.ts';

/** Shows the player's garden, with a button for each bed. */
export function showGarden(body: HTMLElement, { id }: VillageHome, again: () => void) {
  const fill = (place: HTMLElement) => {
    const home = homeOf(id);
    if (home) fillGarden(place, home);
  };
  withFood(body, fill, again, {
    now: () => isFoodKnown() && FOOD.d,
    read: () => loadFood(),
    failure: 'The garden could not be read.',
  });
}

function fillGarden(place: HTMLElement, home: VillageHome) {
  const garden = gardenOf(home);
  const field = el('div', 'cgarden');
  const picture = el('canvas');
  field.append(picture);
  for (let bed = 1; bed <= home.beds; bed++) addBed(field, garden, home, bed);
  place.append(field);
  const empty = emptyBeds(home).length;
  const count = empty === 1 ? '1 bed is empty.' : `${empty} beds are empty.`;
  place.append(el('p', null, `Tap a garden bed to plant or harvest. ${count}`));
  showAllAtOnce(place, home);
  place.append(seedBox());
  paintGarden(picture, garden);
  const shown = stagesOf(home);
  everySecond(field, () => {
    if (stagesOf(home) !== shown) updateFilled();
  });
}

function stagesOf({ garden }: VillageHome) {
  return garden.map(stageOf).join();
}

function addBed(field: HTMLElement, garden: Garden, home: VillageHome, bed: number) {
  const planted = home.garden.find(({ b }) => b === bed);
  const button = el('button');
  button.type = 'button';
  button.ariaLabel = `Bed ${bed}: ${stateOf(planted)}`;
  button.onclick = () => tapBed(button, home, bed, planted);
  const { width, height } = frameOf(garden);
  const [x, y] = middleOfBed(garden, bed);
  const sign = signOf(planted);
  for (const part of sign ? [button, sign] : [button]) {
    part.style.left = `${((100 * x) / width).toFixed(2)}%`;
    part.style.top = `${((100 * y) / height).toFixed(2)}%`;
  }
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

function tapBed(button: HTMLElement, home: VillageHome, bed: number, planted?: PlantedBed) {
  if (!planted) return plantNow(button, home, [bed]);
  if (isRipe(planted)) return harvestNow(button, home, planted);
  if (inHand.code !== 'fertilizer') return rise(button, `⏳ ${timeUntil(planted.r)}`);
  if (isDoublePress() || !fertilize(home, planted)) return;
  sfx('splash');
  rise(button, '🧪');
  toast('🧪 Growing twice as fast!');
  updateFilled();
}

function harvestNow(button: HTMLElement, home: VillageHome, bed?: PlantedBed) {
  const text = gainOf(harvest(home, bed));
  if (!text) return;
  sfx('cash');
  rise(button, text);
  updateFilled();
}

function plantNow(button: HTMLElement, home: VillageHome, beds: number[]) {
  const planted = cropsFor(home, beds);
  if (!plant(home, planted)) return;
  const { coins: cost } = seedsFor(planted.map(({ crop }) => crop));
  sfx('click');
  rise(button, cost ? `🌱 −${coins(cost)}` : '🌱');
  updateFilled();
}

function showAllAtOnce(place: HTMLElement, home: VillageHome) {
  const row = el('div', 'crow');
  const ripe = home.garden.filter(isRipe).length;
  const empty = emptyBeds(home);
  if (ripe) v3Btn(row, `🧺 Harvest all (${ripe})`, (button) => harvestNow(button, home), 'coin');
  if (empty.length) {
    const { coins: cost } = seedsFor(cropsFor(home, empty).map(({ crop }) => crop));
    const price = cost ? ` · ${coins(cost)}` : '';
    v3Btn(row, `🌱 Plant ${empty.length === 1 ? 'it' : `all ${empty.length}`}${price}`, (button) =>
      plantNow(button, home, empty),
    );
  }
  if (row.hasChildNodes()) place.append(row);
}

/** Lets the player choose a crop, or fertilizer. */
function seedBox() {
  const box = el('div', 'cseeds');
  box.role = 'group';
  box.ariaLabel = 'What you plant';
  const tools = foodCatalogue.foods.filter(({ kind, code }) => kind === 'crop' || code === 'fertilizer');
  box.append(...tools.map(toolButton));
  return box;
}

function toolButton(food: Food) {
  const { code, kind, name, seed_coins, yield: gives } = food;
  const hours = hoursOf(food);
  const grows = Number.isInteger(hours) ? `${hours}h` : dur(3600 * hours);
  const packed = kind === 'crop' ? `seed_${code}` : code;
  const count = seed_coins ? 0 : fHave(packed);
  const isMissing = !seed_coins && !count;
  const button = el('button', isMissing ? 'off' : null);
  button.type = 'button';
  button.title = hours ? `${grows} · ${gives}× ${name}` : name;
  button.ariaPressed = String(inHand.code === code);
  button.append(
    foodPicture(food, count),
    el('b', null, seed_coins ? coins(seed_coins) : isMissing ? '💎' : name),
  );
  button.append(el('small', null, hours ? `×${gives} · ${grows}` : 'Twice as fast'));
  button.onclick = () => {
    if (isMissing) {
      toast(
        kind === 'crop'
          ? 'Premium seeds are in the $KORL gear shop.'
          : 'Buy fertilizer in the $KORL gear shop.',
      );
      return showScreen('gear');
    }
    sfx('click');
    takeInHand(code);
    updateFilled();
  };
  return button;
}
