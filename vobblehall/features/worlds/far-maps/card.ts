import {
  type FarMap,
  type XGround,
  XNAME,
  XO,
  type XSpot,
  xGround,
} from '../../../../records/worlds/far-maps/layout.ts';
import type { XPlacement } from '../../../../records/worlds/far-maps/owners.ts';
import { MAX_BUILDINGS, xEarns } from '../../../../records/worlds/far-maps/rules.ts';
import { ZEZO } from '../../../map/state.ts';
import { showKorlFold } from '../../../panel/about-korl.ts';
import { coins } from '../../../panel/coins.ts';
import { itemIcon } from '../../../panel/item-tile.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { placeholder } from '../../../panel/when-opened.ts';
import { el } from '../../../shared/elements.ts';
import { buttonRow } from '../../land/card.ts';
import { pictureOf, xItemRow } from '../../players/shop/item-row.ts';
import { XM, xAdds, xCat, xHave, xPct } from '../../players/shop/korl-goods.ts';
import { showFreeAction } from './looking.ts';
import { xMapNow, xMine, xOwn, xSelected } from './state.ts';

const GROUNDS: Partial<Record<XGround, string>> = {
  sea: '🌊 The bay. Buy a marina to moor your yacht here.',
  slope: '⛷️ The ski slope. Buy a ski lift spot to earn from every skier.',
};

/** Shows the owner and the income of the selected lot or spot, or what can be built there. */
export function xCard(card: HTMLElement) {
  const map = xMapNow();
  const cell = ZEZO.sel;
  if (!map || !cell) return;
  const spot = xSelected();
  if (!spot) {
    const text = GROUNDS[xGround(map, cell.x - XO, cell.y - XO)];
    if (text) card.append(el('p', null, text));
    else card.classList.add('cempty');
    return;
  }
  const place = xOwn(map, spot.slot);
  if (!XM.d) card.append(placeholder());
  else if (place) showPlace(card, place);
  else if (spot.code) offerSpot(card, spot.code, spot.slot);
  else offerLot(card, map, spot);
}

function head(card: HTMLElement, title: string, subtitle: string, picture?: string) {
  const header = el('header', 'cth');
  header.append(el('b', null, title), el('small', null, subtitle));
  if (picture) header.append(itemIcon(picture));
  card.append(header);
}

/** The number of a place, as players know it. */
export function spotName({ slot }: Pick<XSpot, 'slot'>) {
  return slot < 100 ? `lot ${slot}` : `spot ${slot % 100}`;
}

function showPlace(card: HTMLElement, place: XPlacement) {
  const { code, map, mine, owner } = place;
  const item = xCat(code);
  const ownership = mine ? 'Yours' : owner ? `Owned by ${owner}` : 'Owned by the city';
  head(card, item?.name ?? code, `${ownership} · ${spotName(place)}`, pictureOf(code, place.slot));
  if (!item) return;
  const { value, bonus_bp, kind } = item;
  const income = `${coins(xEarns(value))} a day`;
  const text = owner
    ? `Earns ${income} for its owner and adds +${xPct(bonus_bp)} to their empire bonus.`
    : `One of your own earns ${income} and adds +${xPct(xAdds(item))} to your empire bonus.`;
  card.append(el('p', null, text));
  const isLandmark = kind === 'mark';
  const canHave = isLandmark ? !xHave(code) : buildingsOn(map) < MAX_BUILDINGS;
  const showFree = canHave && showFreeAction(map, isLandmark ? code : undefined);
  if (showFree)
    v3Btn(buttonRow(card), isLandmark ? 'Show a free spot' : 'Show a free lot', showFree, 'ghost');
}

function offerSpot(card: HTMLElement, code: string, slot: number) {
  const item = xCat(code);
  const name = item ? `${item.icon} ${item.name}` : 'Landmark';
  const left = item?.supply ? `${item.supply - item.sold} of ${item.supply} left` : 'For sale';
  head(card, `${name} · ${spotName({ slot })}`, left);
  if (!item) return;
  xItemRow(card, item, { listing: slot });
  showKorlFold(card);
}

export function buildingsOn(map: FarMap) {
  return xMine(map).filter(({ slot }) => slot < 100).length;
}

function offerLot(card: HTMLElement, map: FarMap, { slot }: XSpot) {
  const isFull = buildingsOn(map) >= MAX_BUILDINGS;
  head(card, `🏗️ Lot ${slot} · ${XNAME[map]}`, isFull ? 'For sale' : 'For sale · pick what to build');
  if (isFull) {
    const text = `You own ${MAX_BUILDINGS} buildings here, and that is as many as one player can have.`;
    card.append(el('p', null, text));
    return;
  }
  for (const item of XM.d?.cat ?? [])
    if (item.kind === 'bld' && item.map === map) xItemRow(card, item, { listing: slot });
  showKorlFold(card);
}
