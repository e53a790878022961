import type { KorlItem } from '../../../records/worlds/far-maps/korl-goods.ts';
import { type FarMap, XMARK, xLot } from '../../../records/worlds/far-maps/layout.ts';
import { MAX_BUILDINGS } from '../../../records/worlds/far-maps/rules.ts';
import { need, type Player, type Reading } from '../../define.ts';
import { needBelowLimit } from '../coins/orders.ts';
import { pickAvailable } from '../coins/reservations.ts';
import { placesOn } from './places.ts';

/** The key for reserving a spot during a payment. */
export function reservationKey({ map }: KorlItem, slot: number) {
  return `${map} spot ${slot}`;
}

export async function needRoom(call: Reading, buyer: Player, { map }: KorlItem, open: KorlItem[]) {
  const own = (await placesOn(call, buyer)).filter(
    (place) => place.map === map && place.mine && place.slot < 100,
  );
  const ordered = open.filter((item) => item.kind === 'bld' && item.map === map);
  needBelowLimit(own.length, ordered, MAX_BUILDINGS, 'max_map_buildings');
}

/** Landmarks don't need a chosen spot. */
export async function needPlace(call: Reading, { kind, code, map }: KorlItem, slot: number | null) {
  const places = (await placesOn(call)).filter((place) => place.map === map);
  if (slot === null && kind === 'mark') return;
  const spot = xLot(map as FarMap, slot ?? 0);
  need(spot && spot.code === (kind === 'mark' ? code : undefined), 'bad_spot');
  need(!places.some((place) => place.slot === slot), 'listing_gone');
}

/** Finds a spot for a landmark that no other player is paying for. */
export async function nextSpot(call: Reading, buyer: Player, item: KorlItem) {
  const taken = new Set((await placesOn(call)).flatMap(({ map, slot }) => (map === item.map ? slot : [])));
  const free = XMARK[item.map as FarMap].filter(({ slot, code }) => code === item.code && !taken.has(slot));
  need(free.length, 'sold_out');
  const spots = new Map(free.map(({ slot }) => [reservationKey(item, slot), slot]));
  return spots.get(await pickAvailable(call, buyer, [...spots.keys()]));
}
