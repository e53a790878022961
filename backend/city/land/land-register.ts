/** All that decides whether a player can buy land, and at what price. */

import { landPrice } from '../../../records/land/land-price.ts';
import { type LandBuyer, land } from '../../../records/land/land-sale.ts';
import { blockOf, CN, ISLAND, isLand } from '../../../records/plots.ts';
import { need, type Player, type Reading } from '../../define.ts';
import { orderedLand } from '../coins/orders.ts';
import { FIRST_SHOP } from '../economy/catalogue.ts';
import { plotLimit } from '../economy/levels.ts';
import { empireOf } from '../empire.ts';
import { ordinanceOf } from '../hall/ordinance.ts';
import { keyOf, type Point, worthOfLand } from '../plots/ground.ts';
import { availableCoins } from '../savings.ts';

/** Only covers the neighbourhoods of the given plots, and what is next to them. */
export interface Register extends LandBuyer {
  buyer: Player;
  /** The buyer's plots without ordered ones, which don't make other land more expensive. */
  owned: Point[];
  /** Includes savings and agents' money. */
  coins: number;
  /** The clans of districts, by block. */
  districts: Map<number, number>;
  /** The share of the city's land without an owner. */
  free: number;
  /** The Mayor has made land cheaper. */
  cheapLand: boolean;
}

export async function registerFor(call: Reading, buyer: Player, points: Point[]): Promise<Register> {
  need(
    points.every(({ x, y }) => isLand(x, y)),
    'not_buildable',
  );
  const { level, perks } = await empireOf(call, buyer);
  const owned = await call.all<Point>`select x, y from plots
    where owner = ${buyer.id} and x < ${ISLAND} and deed is null`;
  const ordered = await orderedLand(call, buyer, points);
  const own = [...owned, ...ordered.filter(({ x }) => x < ISLAND)];
  const columns = points.map(({ x }) => x & ~7);
  const rows = points.map(({ y }) => y & ~7);
  const near = await call.all<Point & { item: string | null }>`select x, y, item from plots
    where x between ${Math.min(...columns) - 2} and ${Math.max(...columns) + 9}
      and y between ${Math.min(...rows) - 2} and ${Math.max(...rows) + 9}`;
  const takenInBlock = new Map<number, number>();
  for (const { x, y } of near) takenInBlock.set(blockOf(x, y), (takenInBlock.get(blockOf(x, y)) ?? 0) + 1);
  const clans = await call.all<{ id: number; block: number }>`
    select id, block from clans where block is not null`;
  const all = await call.one<{ count: number }>`select count(*) from plots where x < ${CN}`;
  const taken = new Set(near.map(keyOf));
  const roads = new Set(near.filter(({ item }) => item === 'road').map(keyOf));
  const districts = new Map(clans.map(({ id, block }) => [block, id]));
  return {
    buyer,
    coins: await availableCoins(call, buyer),
    own,
    owned,
    level,
    mostPlots: plotLimit(level, perks.tier),
    isInDebt: buyer.balance < 0,
    isTaken: (point) => taken.has(keyOf(point)),
    isLaid: (point) => roads.has(keyOf(point)),
    districtOf(block) {
      if (!districts.has(block)) return undefined;
      return districts.get(block) === buyer.clan ? 'own' : 'others';
    },
    takenIn: (block) => takenInBlock.get(block) ?? 0,
    districts,
    free: 1 - (all?.count ?? 0) / land.length,
    cheapLand: Boolean((await ordinanceOf(call)).land),
  };
}

/** Prices rise from plot to plot. `parcel` is the side of the square. A first plot leaves coins for a first shop. */
export function pricesOf(points: Point[], { coins, own, districtOf, free, cheapLand }: Register, parcel = 1) {
  const most = own.length || points.length > 1 ? Number.POSITIVE_INFINITY : coins - FIRST_SHOP;
  return points.map((point, index) => {
    const price = landPrice(worthOfLand(point), {
      plotsOwned: own.length + index,
      free,
      clanDistrict: districtOf(blockOf(point.x, point.y)) === 'own',
      cheapLand,
      parcel,
    });
    return Math.max(0, Math.min(price, most));
  });
}
