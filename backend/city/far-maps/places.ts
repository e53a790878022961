/** The maps Vude Dadu and Vuvu Rud. */
import { nextMidnight } from '../../../records/day.ts';
import type { KorlItem } from '../../../records/worlds/far-maps/korl-goods.ts';
import { type FarMap, XNAME } from '../../../records/worlds/far-maps/layout.ts';
import type { XPlacement, XRide } from '../../../records/worlds/far-maps/owners.ts';
import { cityPlaces, cityRides } from '../../content/far-maps/opening.ts';
import { korlGoods } from '../../content/shops/korl-goods.ts';
import { type Call, measure, need, type Player, type Reading } from '../../define.ts';
import { addNews } from '../hall/news.ts';
import { goodsOf } from '../korl-goods.ts';
import { inform } from '../players/notices.ts';
import { withdrawNotices } from '../withdraw-notices.ts';

const RIDES = korlGoods.flatMap(({ kind, code }) => (kind === 'ride' ? code : []));
const CITY = { owner: null, mine: false };

/** Includes the city's own places. */
export async function placesOn(call: Reading, me?: Player): Promise<XPlacement[]> {
  const owned = await call.all<Omit<XPlacement, 'mine'>>`select map, slot, code, handle as owner
    from far_places join players on players.id = owner order by map, slot`;
  return [
    ...cityPlaces.map((place) => ({ ...place, ...CITY })),
    ...owned.map((place) => ({ ...place, mine: place.owner === me?.handle })),
  ];
}

/** Other players' rides of each kind. Every page on these maps draws all of them. */
const MAX_RIDES = 30;

/** Only the latest rides of each kind. */
export async function ridesOn(call: Reading, me?: Player): Promise<XRide[]> {
  const latest = await call.all<Omit<XRide, 'mine'>>`select code, handle as owner from (
      select code, player, at, row_number() over (partition by code order by at desc, player)
      from korl_goods where code = any(${RIDES})
    ) rides join players on players.id = player where row_number <= ${MAX_RIDES} order by at, handle`;
  const own = me ? (await goodsOf(call, me)).filter((code) => RIDES.includes(code)) : [];
  return [
    ...cityRides.map((code) => ({ code, ...CITY })),
    ...latest.filter(({ owner }) => owner !== me?.handle).map((ride) => ({ ...ride, mine: false })),
    ...own.map((code) => ({ code, owner: me?.handle ?? null, mine: true })),
  ];
}

/** Includes the city's own goods. */
export async function soldGoods(call: Reading) {
  const sold = await call.all<{ code: string; count: number }>`select code, count(*) as count
    from (select code from korl_goods union all select code from far_places) goods group by code`;
  const counts = new Map(sold.map(({ code, count }) => [code, count]));
  for (const code of [...cityPlaces.map((place) => place.code), ...cityRides])
    counts.set(code, (counts.get(code) ?? 0) + 1);
  return counts;
}

export async function build(call: Call, owner: Player, item: KorlItem, slot: number | null) {
  const { map, code, value, name } = item;
  const built = await call.one`insert into far_places (map, slot, code, owner, worth, at)
    values (${map}, ${slot}, ${code}, ${owner.id}, ${value}, ${call.now}) on conflict do nothing returning slot`;
  need(built, 'listing_gone');
  await addNews(call, 'farMap', { player: owner.handle, thing: name, place: XNAME[map as FarMap] });
  await notifyOfGuests(call, owner);
}

/** Schedules a notice for tomorrow, when there are coins to collect. */
export async function notifyOfGuests(call: Call, { id }: Player) {
  const about = 'far maps';
  await withdrawNotices(call, about, id);
  const text = '🗺️ Guests have paid for what you own on other maps · collect it';
  await inform(call, [id], { about, text, screen: 'earn', at: nextMidnight(call.now) });
}

export async function builtFarAway(call: Reading, { id }: Player): Promise<Record<FarMap, number>> {
  const built = await call.all<{ map: FarMap; worth: number }>`select map, sum(worth)::bigint as worth
    from far_places where owner = ${id} group by map`;
  return { snow: 0, neon: 0, ...Object.fromEntries(built.map(({ map, worth }) => [map, worth])) };
}

export const farMaps = measure({
  stateEvents: ['maps'],
  readProgress: async (call, me) => ({
    maps: Object.values(await builtFarAway(call, me)).filter((worth) => worth).length,
  }),
  most: () => 2,
});
