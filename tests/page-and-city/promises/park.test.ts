import { playerOf } from '../../../backend/city/coins/debts.ts';
import { openPark, parkItem, place, updatePark } from '../../../backend/city/park/parks.ts';
import { parkCatalogue } from '../../../backend/content/park/catalogue.ts';
import { firstParks, layOut } from '../../../backend/content/park/first-parks.ts';
import { park as rideForKorl } from '../../../backend/features/worlds/zire-vivi/building.ts';
import type { Caller } from '../../../backend/testing/city.ts';
import { type ParkKind, pricesOf } from '../../../records/worlds/zire-vivi/catalogue.ts';
import { type Footprint, pkFits, pkGrid } from '../../../records/worlds/zire-vivi/ground.ts';
import type { ParkView } from '../../../records/worlds/zire-vivi/park.ts';
import { bestTicket, placedIn } from '../../../records/worlds/zire-vivi/visitors.ts';
import { parkWays, pkIsPath } from '../../../records/worlds/zire-vivi/ways.ts';
import { gainsIn, incomeOf } from '../../../vobblehall/features/worlds/zire-vivi/gains.ts';
import { PARK } from '../../../vobblehall/features/worlds/zire-vivi/state.ts';
import { asSent, type Setup, type State } from '../state.ts';
import { testPromises } from './check.ts';

/** A part of an AI player's park, and coins for more. */
const live: Setup = (city, owner, { one, is }) =>
  city.atomic(async (call) => {
    await call.all`update players set balance = 50000000, earned = 5000000 where id = ${owner.id}`;
    const share = one([0, 0.3, 1]);
    const spots = layOut(one(firstParks)).filter(({ code }) => pkIsPath(code) || is(share));
    const objects = spots.map(({ code, x, y }) => ({ item: parkItem(code), at: [x, y] as const }));
    const park = await openPark(call, owner);
    await place(call, owner, ...objects.map((thing) => ({ ...thing, paid: thing.item.coins })));
    await updatePark(call, park, one([0, 10, 25, 60]));
  });

async function readPark(player: Caller) {
  const view = asSent<ParkView>(await player.empire_park_view({ p_handle: '' }));
  Object.assign(PARK, { view, byCode: new Map(parkCatalogue.map((entry) => [entry.code, entry])) });
  return view;
}

async function perDay(player: Caller) {
  return (await player.empire_park_view({ p_handle: '' })).stats.per_day;
}

/** Free places beside a path that guests use. */
function besidePaths({ items }: ParkView, size: Footprint) {
  const grid = pkGrid(items, PARK.byCode);
  const paths = [...parkWays(items, PARK.byCode).paths].map(
    (key) => key.split(',').map(Number) as [number, number],
  );
  const spots = paths.flatMap(([u, v]) => [[u + 1, v] as const, [u - size.w, v] as const]);
  return spots.filter(([u, v]) => pkFits(size, u, v, grid));
}

function oneMore(kind: ParkKind) {
  return async ({ city, player, one, is }: State) => {
    const view = await readPark(player);
    const all = parkCatalogue.filter((entry) => entry.kind === kind);
    const standing = all.filter(({ code }) => view.items.some((item) => item.code === code));
    const item = one(standing.length && is(0.5) ? standing : all);
    const { code } = item;
    const spots = besidePaths(view, item);
    if (!spots.length) return;
    const [x, y] = one(spots);
    const build = () => player.empire_park_build({ p_code: code, p_x: x, p_y: y });
    const buy = () =>
      city.atomic(async (call) => {
        const order = { code, x, y, listing: null, made_at: call.now, seen: null, korl: '0' };
        await rideForKorl.handOver(call, await playerOf(call, player.id), order);
      });
    const get = () =>
      build().catch((refusal) => {
        if (refusal.message !== 'need_korl') throw refusal;
        return buy();
      });
    const measure = async () => (await perDay(player)) - view.stats.per_day;
    return { promised: gainsIn(view, PARK.byCode)(item), get, measure, within: 0 };
  };
}

testPromises(
  {
    'a ride': oneMore('ride'),
    'a stall': oneMore('stall'),
    scenery: oneMore('decor'),

    async 'another price'({ player, one }) {
      const view = await readPark(player);
      const priced = view.items.filter(({ price }) => price !== null);
      if (!priced.length) return;
      const item = one(priced);
      const most = pricesOf(parkItem(item.code))?.most ?? 0;
      const price = one(Array.from({ length: most + 1 }, (_, each) => each));
      const income = incomeOf(item, view, PARK.byCode);
      const get = () => player.empire_park_price({ p_id: item.id, p_price: price });
      const measure = async () => (await perDay(player)) - view.stats.per_day;
      return { promised: income(price) - income(item.price ?? 0), get, measure, within: 0 };
    },

    async 'more than with the ticket that brings most'({ player, one }) {
      const { items } = await readPark(player);
      const ask = (p_fee: number) => player.empire_park_set({ p_name: null, p_fee });
      let other = 0;
      const get = async () => {
        await ask(one([0, 5, 10, 15, 20, 30, 50]));
        other = await perDay(player);
        await ask(bestTicket(placedIn(items, PARK.byCode)));
      };
      const measure = async () => Math.max(0, other - (await perDay(player)));
      return { promised: 0, get, measure, within: 0 };
    },

    async 'what is taken down'({ player, me, one }) {
      const { items } = await readPark(player);
      const { id, back } = one(items);
      const get = () => player.empire_park_remove({ p_id: id });
      const measure = async () => (await player.empire_me()).balance - me.balance;
      return { promised: back, get, measure, within: 0 };
    },
  },
  live,
);
