import { NOT_FOR_SALE } from '../../../../records/buildings.ts';
import type { PlotTile } from '../../../../records/city.ts';
import { isRoad } from '../../../../records/plots.ts';
import { sizeOf } from '../../../map/buildings/large-buildings.ts';
import { cgGo, tileCard } from '../../../map/showing.ts';
import { type Plot, ZEZO } from '../../../map/state.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { entryActions } from '../../../panel/menu/menu.ts';
import { V3P } from '../../../panel/screens.ts';
import { scrollToScreen } from '../../../panel/scrolling/scroll-into-view.ts';
import { el } from '../../../shared/elements.ts';
import { itemOf } from '../building-rules.ts';
import { buttonRow, emptyCard } from '../card.ts';
import { cityLotPicture, lotPicture } from '../lot-picture.ts';
import { type LandmarkInfo, type LandmarkLink, LMK, lmOf, PLACES } from './registry.ts';
import { specialPlace } from './special-places.ts';

/** Landmarks have a card of their own, as players can't buy or rate them, or visit their owner. */
export function install() {
  tileCard.wrap('landmarks', (inner) => () => {
    const { sel, world } = ZEZO;
    if (world || !sel || isRoad(sel.x, sel.y) || !lmCard(sel)) inner();
  });
}

function lmCard(plot: Plot) {
  const tile = lmOf(plot);
  const place = tile ? placeOf(tile) : specialPlace(plot);
  const card = place && emptyCard();
  if (!card) return false;
  showPlace(card, place, tile);
  return true;
}

export function showPlace(card: HTMLElement, place: LandmarkInfo, tile?: PlotTile) {
  const header = el('header', 'cth');
  header.append(el('b', null, place.title));
  if (place.sub) header.append(el('small', null, place.sub));
  const picture = pictureOf(place, tile);
  if (picture) header.append(picture);
  card.append(header);
  const open = place.btn?.filter(isAvailable) ?? [];
  const text = V3P[place.tab] ? place.text : aboutOf(tile);
  if (text) card.append(el('p', null, text));
  showLinks(card, open);
}

function placeOf(tile: PlotTile) {
  const code = tile.item ?? '';
  return LMK.get(code) ?? PLACES.get(code) ?? defaultInfo(tile);
}

function defaultInfo({ item }: PlotTile): LandmarkInfo {
  return { title: itemOf(item ?? '').name, sub: 'Owned by the city', tab: '' };
}

/** Only for landmarks without a screen. Roads and trees need no description. */
function aboutOf(tile: PlotTile | undefined) {
  const { lvl, blurb } = itemOf(tile?.item ?? '');
  return lvl === NOT_FOR_SALE ? blurb : '';
}

function pictureOf({ item }: LandmarkInfo, tile: PlotTile | undefined) {
  if (tile) return sizeOf(tile) > 1 ? lotPicture(tile) : cityLotPicture(tile);
  return item ? lotPicture({ x: 0, y: 0, handle: '', item }) : null;
}

function isAvailable({ target, needs = target }: LandmarkLink) {
  return Boolean(V3P[needs] || entryActions[needs]);
}

function showLinks(card: HTMLElement, open: LandmarkLink[]) {
  const tiles = el('div', 'cqs');
  for (const [index, { icon, title, line, target }] of open.entries()) {
    const openTarget = () => {
      cgGo(target);
      scrollToScreen();
    };
    if (!line) {
      v3Btn(buttonRow(card), `${icon} ${title}`, openTarget, index ? 'ghost' : '');
      continue;
    }
    const tile = el('button', 'cq');
    tile.type = 'button';
    tile.append(el('span', 'qi', icon), el('b', null, title), el('small', null, line));
    tile.onclick = openTarget;
    tiles.append(tile);
  }
  if (tiles.childElementCount) card.append(tiles);
}
