/*
 * Draws the Village as boxes with rows: the player's homes, what each village has for sale, links
 * to other places, and gardens to visit. A row sums up one home, and its button moves the map
 * there, where its card offers the actions. The homes are read from `VIL.d`, which has to be
 * loaded before anything below the rules can be drawn.
 */
import { MAX_HOMES, VILLAGES, vLots } from '../../../../../records/worlds/village/layout.ts';
import type { VillageHome } from '../../../../../records/worlds/village/village.ts';
import { verified } from '../../../../core/player.ts';
import { v5World } from '../../../../map/showing.ts';
import { ZEZO } from '../../../../map/state.ts';
import { backBtn, headOf, showFailure, v3Box, v3Btn } from '../../../../panel/kit.ts';
import { kv } from '../../../../panel/label-row.ts';
import { refreshScreen, showScreen } from '../../../../panel/screens.ts';
import { el } from '../../../../shared/elements.ts';
import { pts } from '../../../../shared/format.ts';
import { fishGo } from '../../../land/boxes/fishing-box.ts';
import { mapHint } from '../../../money/earning/map-hint.ts';
import { isRipe } from '../ripening.ts';
import { ownHomes, VIL, VILLAGE, vLoad } from '../state.ts';
import { homeName, homePicture, vGoHome, villageOf } from './home-card.ts';

/** Shows the player's homes, those that can be bought in the three villages, and other things to do. */
export function screen(body: HTMLElement) {
  const isThere = ZEZO.world === VILLAGE;
  // In the Village itself, there are other ways back.
  if (!isThere) backBtn(body);
  headOf(body, '🏡 The Village', 'Three villages, big gardens, fresh food');
  if (!isThere) v3Btn(body, '✈ Fly to the Village', () => v5World(VILLAGE));
  mapHint(body, 'farm');
  v3Btn(body, '🐔 Farm & truck orders', () => showScreen('farm'), 'ghost');
  body.append(el('p', null, RULES));
  // Drawn at once if the homes are there. If not, the placeholder stays until the screen is drawn
  // again, or until loading fails and a message with a retry replaces it.
  if (VIL.d) return showVillage(body, VIL.d);
  const place = el('div', 'cwait');
  body.append(place);
  vLoad().catch(() => {
    place.remove();
    showFailure(body, 'The Village could not be read.', () => refreshScreen('village'));
  });
}

function showVillage(body: HTMLElement, homes: VillageHome[]) {
  const own = ownHomes();
  // A player without homes gets no empty box.
  if (own.length) {
    const box = v3Box(body, 'Your homes');
    for (const home of own) box.append(ownRow(home));
  }
  // Every village gets its box, even if nothing is for sale in it. Adding 1 matches the index to
  // the village numbers, which start at 1.
  for (const [index, { name }] of VILLAGES.entries())
    showOffersIn(
      body,
      `🏡 ${name}`,
      homes.filter(({ village }) => village === index + 1),
    );
  const row = el('div', 'crow');
  // A verified player goes straight to fishing, and others see the fishing screen instead.
  v3Btn(row, '🎣 Fish in the lake', () => (verified() ? fishGo('lake') : showScreen('fish')), 'ghost');
  v3Btn(row, '🍽️ Pantry', () => showScreen('food'), 'ghost');
  v3Btn(row, '🏪 Market Hall', () => showScreen('hall2'), 'ghost');
  // The counterpart of the flight button at the top: only one of them is shown, depending on where
  // the player is.
  if (ZEZO.world === VILLAGE) v3Btn(row, '✈ Back to Korl Zezo', () => v5World(0), 'ghost');
  body.append(row);
  // Homes with a price are left out, as they are already among the offers of their village.
  const lived = homes.filter(({ owner, mine, ask }) => owner && !mine && !ask);
  if (!lived.length) return;
  const box = v3Box(body, 'Gardens to visit');
  for (const home of lived) box.append(homeRow(home, home.owner ?? '', 'Visit'));
}

const RULES = `No city building here: only ${vLots().length} village homes, each with a large garden. Grow vegetables and fruit, cook with them, sell them or eat them. Max ${MAX_HOMES} homes per player. Fish in the lake by the dock.`;

function ownRow(home: VillageHome) {
  // The garden has an entry for each planted bed only. A home with 8 beds, 5 entries and 2 of them
  // ripe shows 2 ripe, 3 growing and 3 empty.
  const ripe = home.garden.filter(isRipe).length;
  const growing = home.garden.length - ripe;
  const empty = home.beds - home.garden.length;
  return homeRow(home, `${ripe} ripe · ${growing} growing · ${empty} empty beds`, 'Go');
}

/** Shows the homes of a village that can be bought: free ones first, then those that players sell. */
function showOffersIn(body: HTMLElement, name: string, homes: VillageHome[]) {
  const box = v3Box(body, name);
  const lived = homes.filter(({ owner }) => owner).length;
  kv(box, 'Homes', `${lived} of ${homes.length} owned`);
  // The two lists can't overlap, since the first has only homes without an owner. The player's own
  // homes for sale count as owned above, but aren't offered to them.
  const offers = [...homes.filter(({ owner }) => !owner), ...homes.filter(({ ask, mine }) => ask && !mine)];
  for (const home of offers) box.append(homeRow(home, priceOf(home), 'View'));
}

/**
 * Owned homes only get here with a price, so the 0 merely satisfies the type. The deed is
 * mentioned only if there is no owner.
 */
function priceOf({ owner, ask, price, deed }: VillageHome) {
  if (owner) return `For sale by ${owner} · ${pts(ask ?? 0)} $KORL`;
  return deed ? 'Sold by its deed' : `${pts(price)} $KORL 🔥`;
}

/**
 * Own homes of all villages share one box, so their rows name the village. Other rows tell the
 * number of beds instead.
 */
function homeRow(home: VillageHome, about: string, button: string) {
  const row = el('div', 'chomerow');
  const words = el('div');
  const title = home.mine ? villageOf(home) : `${home.beds} beds`;
  words.append(el('b', null, `${homeName(home)} · ${title}`), el('small', null, about));
  row.append(homePicture(home), words);
  // Only the player's own homes get the button's default look.
  v3Btn(row, button, () => vGoHome(home.id), home.mine ? undefined : 'ghost');
  return row;
}
