import { MOST_HOMES, VILLAGES, VSZ } from '../../../../../records/worlds/village/layout.ts';
import type { VillageHome } from '../../../../../records/worlds/village/village.ts';
import { v5World } from '../../../../map/showing.ts';
import { ZEZO } from '../../../../map/state.ts';
import { explained } from '../../../../panel/explained.ts';
import { itemIcon } from '../../../../panel/item-tile.ts';
import { sayFailed, v3Box, v3Btn, v3Head } from '../../../../panel/kit.ts';
import { refreshScreen, showScreen } from '../../../../panel/screens.ts';
import { el } from '../../../../shared/elements.ts';
import { pts } from '../../../../shared/format.ts';
import { mapHint } from '../../../money/earning/map-hint.ts';
import { ownHomes, VIL, VILLAGE, vLoad } from '../state.ts';
import { showGarden } from './garden.ts';
import { homeName, homePicture, vGoHome } from './home-card.ts';

/** Begins with the player's own gardens. Players without a home see what else they can do. */
export function screen(body: HTMLElement) {
  // On the map itself, the panel already has a header.
  if (ZEZO.world !== VILLAGE) {
    v3Head(body, '🌾 The Village', 'Three villages, big gardens, fresh food');
    v3Btn(body, '✈ Fly to the Village', () => v5World(VILLAGE));
  }
  if (VIL.d) return showVillage(body, VIL.d);
  const place = el('div', 'cwait');
  body.append(place);
  vLoad().catch(() => {
    place.remove();
    sayFailed(body, 'The Village could not be read.', () => refreshScreen('village'));
  });
}

function showVillage(body: HTMLElement, homes: VillageHome[]) {
  for (const home of ownHomes()) showOwn(body, home);
  const doors = el('div', 'cqs');
  if (ownHomes().length) doors.append(door('k_coop', 'Farm & truck orders', 'Animals and machines', 'farm'));
  else doors.style.setProperty('--columns', '3');
  doors.append(
    door('v_stall', 'Market Hall', 'Eggs, milk and vegetables', 'hall2'),
    door('k_bakery', 'Kitchen', 'Cook a dish: +5% rent', 'food'),
    door('v_dock', 'Fish in the lake', 'Eat or sell your catch', 'fish'),
  );
  body.append(doors);
  void mapHint(body, 'farm');
  const lived = homes.filter(({ owner, mine }) => owner && !mine);
  if (lived.length) {
    const gardens = el('div', 'cqs');
    gardens.append(...lived.map(visitTile));
    body.append(el('h4', 'cqh', 'Gardens to visit'), gardens);
  }
  showOffers(body, homes);
}

function showOwn(body: HTMLElement, home: VillageHome) {
  const box = v3Box(body, `🏡 ${homeName(home)}`, 'cown');
  showGarden(box, home, () => refreshScreen('village'));
  v3Btn(box, 'Show it on the map', () => vGoHome(home.id), 'ghost');
}

function door(picture: string, title: string, line: string, key: string) {
  return tileOf(itemIcon(picture), title, line, () => showScreen(key));
}

function visitTile(home: VillageHome) {
  return tileOf(homePicture(home), homeName(home), home.owner ?? '', () => vGoHome(home.id));
}

function tileOf(picture: HTMLElement, title: string, line: string, press: () => void) {
  const tile = el('button', 'citem');
  tile.type = 'button';
  tile.append(picture, el('b', null, title), el('small', null, line));
  tile.onclick = press;
  return tile;
}

/** Shows free homes and those that players sell, by village. */
function showOffers(body: HTMLElement, homes: VillageHome[]) {
  const free = homes.filter(({ owner }) => !owner);
  const title = el('h4', 'cqh', 'A garden of your own');
  title.append(el('small', null, ` ${free.length} of ${homes.length} homes are free.`));
  body.append(title);
  explained(
    body,
    'village',
    `No city building here: only ${homes.length} village homes, each with a large garden. Grow vegetables and fruit, cook with them, sell them or eat them. Max ${MOST_HOMES} homes per player. Fish in the lake by the dock.`,
  );
  for (const [index, { name }] of VILLAGES.entries())
    showOffersIn(
      body,
      `🏡 ${name}`,
      homes.filter(({ village }) => village === index + 1),
    );
}

function showOffersIn(body: HTMLElement, name: string, homes: VillageHome[]) {
  const lived = homes.filter(({ owner }) => owner).length;
  const own = homes.filter(({ mine }) => mine).length;
  const facts = `${lived} of ${homes.length} owned${own ? ` · ${own} by you` : ''}`;
  const offers = [...homes.filter(({ owner }) => !owner), ...homes.filter(({ ask, mine }) => ask && !mine)];
  const box = v3Box(body, name);
  const tiles = el('div', 'cqs');
  tiles.append(...offers.map(offerTile));
  box.append(el('small', null, facts), offers.length ? tiles : el('p', null, 'No home is for sale here.'));
}

function offerTile(home: VillageHome) {
  const { id, size, beds, owner, ask, price, deed } = home;
  const title = owner ? `${VSZ[size]} of ${owner}` : VSZ[size];
  const cost = deed ? 'onchain deed' : `${pts(ask ?? price)} $KORL`;
  return tileOf(homePicture(home), title, `${beds} beds · ${cost}`, () => vGoHome(id));
}
