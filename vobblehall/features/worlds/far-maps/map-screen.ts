import type { XWorldsRecord } from '../../../../records/worlds/far-maps/korl-goods.ts';
import { type FarMap, XLOTS, XNAME, XWORLD, xLot } from '../../../../records/worlds/far-maps/layout.ts';
import type { XPlacement } from '../../../../records/worlds/far-maps/owners.ts';
import { FAR_INCOME, MAX_BUILDINGS, xEarns } from '../../../../records/worlds/far-maps/rules.ts';
import { v5World } from '../../../map/showing.ts';
import { showKorlFold } from '../../../panel/about-korl.ts';
import { coins } from '../../../panel/coins.ts';
import { backBtn, headOf, v3Box, v3Btn } from '../../../panel/kit.ts';
import { showScreen } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { mapHint } from '../../money/earning/map-hint.ts';
import { xBoostBox } from '../../players/shop/boosts.ts';
import { xItemRow } from '../../players/shop/item-row.ts';
import { xCat, xPct } from '../../players/shop/korl-goods.ts';
import { buildingsOn, spotName } from './card.ts';
import { HOW_TO_PAY } from './how-to-pay.ts';
import { showFreeAction, showSpot } from './looking.ts';
import { xFree, xMapNow, xMine } from './state.ts';
import { showWhenLoaded } from './when-loaded.ts';

const ABOUT = {
  snow: {
    icon: '🏔️',
    subtitle: 'Ski chalets, lodges, hotels and ski lifts',
    text: 'Skiers and hotel guests pay every day',
  },
  neon: {
    icon: '🌃',
    subtitle: 'Neon lofts, clubs, towers, marinas and arenas',
    text: 'The bay never sleeps',
  },
};

/** Shows what the player owns on a far map, and what they can build there. */
export function screen(body: HTMLElement, map: FarMap) {
  const { icon, subtitle } = ABOUT[map];
  const isThere = xMapNow() === map;
  // On the map itself, there are other ways back.
  if (!isThere) backBtn(body);
  headOf(body, `${icon} ${XNAME[map]}`, subtitle);
  const flight = isThere ? `You are in ${XNAME[map]}` : `✈ Fly to ${XNAME[map]}`;
  v3Btn(body, flight, () => v5World(XWORLD[map])).disabled = isThere;
  const share = Number((100 * FAR_INCOME).toFixed(1));
  const about = `Buy a lot and build on it with $KORL. ${ABOUT[map].text}: each building earns ${share}% of its value a day in your daily map income. You can own ${MAX_BUILDINGS} buildings here.`;
  body.append(el('p', null, about));
  showWhenLoaded(body, (goods) => showMap(body, map, goods));
}

function showMap(body: HTMLElement, map: FarMap, { cat, me }: XWorldsRecord) {
  const sold = (kind: string) => cat.filter((item) => item.kind === kind && item.map === map);
  xBoostBox(body, me);
  showOwn(body, map);
  body.append(el('h4', 'cqh', 'Buildings'));
  const showFree = buildingsOn(map) < MAX_BUILDINGS ? showFreeAction(map) : undefined;
  const choose = showFree && { text: 'Pick a lot', press: showFree };
  for (const item of sold('bld')) xItemRow(body, item, { choose });
  body.append(el('h4', 'cqh', 'Landmarks (limited)'));
  for (const item of sold('mark')) xItemRow(body, item);
  const spots = 'A landmark goes on the next free spot. Or tap a free spot on the map to pick it yourself.';
  body.append(el('p', 'cnote', spots), el('h4', 'cqh', 'Vehicles for this map'));
  for (const item of sold('ride')) xItemRow(body, item);
  v3Btn(body, '⚡ All boosters & vehicles', () => showScreen('xshop'), 'ghost');
  body.append(el('p', 'cnote', HOW_TO_PAY));
  showKorlFold(body);
}

function showOwn(body: HTMLElement, map: FarMap) {
  const own = xMine(map);
  const box = v3Box(body, 'Your property here', 'cfly');
  for (const place of own) addPlace(box, place);
  if (!own.length) box.append(el('p', null, 'Nothing yet. Tap a lot with a FOR SALE sign on the map.'));
  box.append(el('p', null, `${xFree(map).length} of ${XLOTS.length} lots are for sale.`));
  const showFree = showFreeAction(map);
  if (showFree && buildingsOn(map) < MAX_BUILDINGS)
    v3Btn(box, 'Show me a free lot', showFree, own.length ? 'ghost' : '');
  void mapHint(body, map);
}

function addPlace(box: HTMLElement, place: XPlacement) {
  const item = xCat(place.code);
  const spot = xLot(place.map, place.slot);
  const row = el('div');
  const gains = item && `Earns ${coins(xEarns(item.value))} a day · +${xPct(item.bonus_bp)} bonus`;
  const name = `${item?.name ?? place.code} · ${spotName(place)}`;
  row.append(el('i', null, item?.icon ?? '🏠'), el('b', null, name), el('small', null, gains));
  if (spot) v3Btn(row, '👀 Show', () => showSpot(place.map, spot), 'ghost');
  box.append(row);
}
