/*
 * Draws the Village as a full page: the player's gardens first, then the offers of each village,
 * doors to other screens, and gardens to visit. The homes come from the shared `VIL.d`, and are
 * requested if it is still empty. Nearly all tiles for homes and doors go through one builder, and
 * a tile of a home leads to its place on the map. The gardens can be tended right here, without
 * going to the map.
 */
import { MOST_HOMES, VILLAGES, VSZ, vLots } from '../../../../../records/worlds/village/layout.ts';
import type { VillageHome } from '../../../../../records/worlds/village/village.ts';
import { v5World } from '../../../../map/showing.ts';
import { ZEZO } from '../../../../map/state.ts';
import { itemIcon } from '../../../../panel/item-tile.ts';
import { backBtn, headOf, showFailure, v3Box, v3Btn } from '../../../../panel/kit.ts';
import { kv } from '../../../../panel/label-row.ts';
import { refreshScreen, showScreen } from '../../../../panel/screens.ts';
import { el } from '../../../../shared/elements.ts';
import { pts } from '../../../../shared/format.ts';
import { mapHint } from '../../../money/earning/map-hint.ts';
import { isRipe } from '../ripening.ts';
import { ownHomes, VIL, VILLAGE, vLoad } from '../state.ts';
import { showGarden } from './garden.ts';
import { homeName, homePicture, vGoHome, villageOf } from './home-card.ts';

/** Shows the player's gardens, all homes of the three villages, and what players without a home can do. */
export function screen(body: HTMLElement) {
  const isThere = ZEZO.world === VILLAGE;
  // In the Village itself, there are other ways back.
  if (!isThere) backBtn(body);
  headOf(body, '🏡 The Village', 'Three villages, big gardens, fresh food');
  if (!isThere) v3Btn(body, '✈ Fly to the Village', () => v5World(VILLAGE));
  mapHint(body, 'farm');
  v3Btn(body, '🐔 Farm & truck orders', () => showScreen('farm'), 'ghost');
  body.append(el('p', null, RULES));
  // Homes that are already loaded are drawn at once. Otherwise a placeholder waits, and only a
  // failure is handled here: it makes way for a message with a retry. Loaded homes appear when the
  // screen is drawn again.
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
  if (own.length) body.append(el('h4', 'cqh', 'Your homes'));
  for (const home of own) showOwn(body, home);
  showOffers(body, homes);
  const doors = el('div', 'cqs');
  doors.style.setProperty('--columns', '3');
  doors.append(
    door('v_dock', 'Fish in the lake', 'Eat or sell your catch', 'fish'),
    door('k_bakery', 'Pantry', 'Cook a dish: +5% rent', 'food'),
    door('v_stall', 'Market Hall', 'Eggs, milk and vegetables', 'hall2'),
  );
  body.append(doors);
  // Includes neighbours' homes that are for sale, so such a home appears here as well as among the
  // offers.
  const lived = homes.filter(({ owner, mine }) => owner && !mine);
  if (lived.length) {
    const gardens = el('div', 'cqs');
    gardens.append(...lived.map(visitTile));
    body.append(el('h4', 'cqh', 'Gardens to visit'), gardens);
  }
}

/**
 * Built once when the module loads, with the number of lots at that time.
 */
const RULES = `No city building here: only ${vLots().length} village homes, each with a large garden. Grow vegetables and fruit, cook with them, sell them or eat them. Max ${MOST_HOMES} homes per player. Fish in the lake by the dock.`;

function showOwn(body: HTMLElement, home: VillageHome) {
  const box = v3Box(body, `🏡 ${homeName(home)} · ${villageOf(home)}`, 'cown');
  // The garden only lists planted beds, so the empty ones are the difference. With 6 beds, 4 of
  // them planted and 1 of those ripe, this gives 1 ripe, 3 growing and 2 empty.
  const ripe = home.garden.filter(isRipe).length;
  const growing = home.garden.length - ripe;
  const empty = home.beds - home.garden.length;
  box.append(el('small', null, `${ripe} ripe · ${growing} growing · ${empty} empty beds`));
  showGarden(box, home, () => refreshScreen('village'));
  v3Btn(box, 'Show it on the map', () => vGoHome(home.id), 'ghost');
}

/**
 * `key` is the name under which the target screen is registered.
 */
function door(picture: string, title: string, line: string, key: string) {
  return tileOf(itemIcon(picture), title, line, () => showScreen(key));
}

function visitTile(home: VillageHome) {
  return tileOf(homePicture(home), homeName(home), home.owner ?? '', () => vGoHome(home.id));
}

/**
 * The common shape of doors, gardens and offers. The explicit type matters because a button inside
 * a form would submit it by default.
 */
function tileOf(picture: HTMLElement, title: string, line: string, press: () => void) {
  const tile = el('button', 'citem');
  tile.type = 'button';
  tile.append(picture, el('b', null, title), el('small', null, line));
  tile.onclick = press;
  return tile;
}

/** Shows free homes and those that players sell, by village. */
function showOffers(body: HTMLElement, homes: VillageHome[]) {
  // The index starts at 0 but villages are numbered from 1, so index 0 collects the homes of
  // village 1.
  for (const [index, { name }] of VILLAGES.entries())
    showOffersIn(
      body,
      `🏡 ${name}`,
      homes.filter(({ village }) => village === index + 1),
    );
}

/**
 * Counts every owned home, including the player's own, which are then named separately: "4 of 10
 * owned · 1 by you".
 */
function showOffersIn(body: HTMLElement, name: string, homes: VillageHome[]) {
  const lived = homes.filter(({ owner }) => owner).length;
  const own = homes.filter(({ mine }) => mine).length;
  const facts = `${lived} of ${homes.length} owned${own ? ` · ${own} by you` : ''}`;
  // Free homes come first, then those that others sell. The player's own are left out even with a
  // price, as they can't buy from themselves.
  const offers = [...homes.filter(({ owner }) => !owner), ...homes.filter(({ ask, mine }) => ask && !mine)];
  const box = v3Box(body, name);
  const tiles = el('div', 'cqs');
  tiles.append(...offers.map(offerTile));
  kv(box, 'Homes', facts);
  // An empty grid isn't added; a sentence takes its place.
  box.append(offers.length ? tiles : el('p', null, 'No home is for sale here.'));
}

function offerTile(home: VillageHome) {
  const { id, size, beds, owner, ask, price, deed } = home;
  const title = owner ? `${VSZ[size]} of ${owner}` : VSZ[size];
  // A deed goes before any price. Otherwise the owner's price counts, and a home without one costs
  // what the Village asks: an `ask` of null and a `price` of 900 show 900.
  const cost = deed ? 'onchain deed' : `${pts(ask ?? price)} $KORL`;
  return tileOf(homePicture(home), title, `${beds} beds · ${cost}`, () => vGoHome(id));
}
