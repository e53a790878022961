/** The land register: who owns what where somebody wants to buy, and what land costs them. */
import { isKept } from '../../../records/kept-land.ts';
import { blockOf, DT, ISLAND, isLand, maybePlaza } from '../../../records/plots.ts';
import { need, type Player, type Reading } from '../../define.ts';
import { FIRST_SHOP } from '../economy/catalogue.ts';
import { landPrice } from '../economy/land.ts';
import { empireOf } from '../empire.ts';
import { keyOf, land, landInBlock, type Point, worthOfLand } from '../ground.ts';
import { ordinanceOf } from '../hall/ordinance.ts';

/** What the register tells one buyer. */
export interface Register {
  buyer: Player;
  level: number;
  /** How much $KORL the buyer holds, as a place in the tiers. */
  tier: number;
  /**
   * The buyer's plots in the main city: land elsewhere counts neither for its prices nor for its limits, nor does what
   * comes with a deed.
   */
  own: Point[];
  /** Whatever is owned in the neighbourhoods asked about, and next to them. */
  taken: Set<string>;
  /** Where roads have been laid among that. */
  roads: Set<string>;
  /** How many plots of each of those neighbourhoods are owned. */
  takenInBlock: Map<number, number>;
  /** Whose clan a block belongs to. */
  districts: Map<number, number>;
  /** Share of the city's land that nobody owns. */
  free: number;
  /** The Mayor has made land cheap. */
  cheapLand: boolean;
}

export async function registerFor(call: Reading, buyer: Player, points: Point[]): Promise<Register> {
  need(
    points.every(({ x, y }) => isLand(x, y)),
    'not_buildable',
  );
  const { level, perks } = await empireOf(call, buyer);
  const own = await call.all<Point>`select x, y from plots
    where owner = ${buyer.id} and x < ${ISLAND} and deed is null`;
  const columns = points.map(({ x }) => x & ~7);
  const rows = points.map(({ y }) => y & ~7);
  const near = await call.all<Point & { item: string | null }>`select x, y, item from plots
    where x between ${Math.min(...columns) - 2} and ${Math.max(...columns) + 9}
      and y between ${Math.min(...rows) - 2} and ${Math.max(...rows) + 9}`;
  const takenInBlock = new Map<number, number>();
  for (const { x, y } of near) takenInBlock.set(blockOf(x, y), (takenInBlock.get(blockOf(x, y)) ?? 0) + 1);
  const clans = await call.all<{ id: number; block: number }>`
    select id, block from clans where block is not null`;
  const all = await call.one<{ count: number }>`select count(*) from plots where x < 80`;
  return {
    buyer,
    level,
    tier: perks.tier,
    own,
    taken: new Set(near.map(keyOf)),
    roads: new Set(near.filter(({ item }) => item === 'road').map(keyOf)),
    takenInBlock,
    districts: new Map(clans.map(({ id, block }) => [block, id])),
    free: 1 - (all?.count ?? 0) / land.length,
    cheapLand: Boolean((await ordinanceOf(call)).land),
  };
}

/** What the city never sells: the squares of Downtown and of each clan's block, and the land that it keeps. */
export function isCityLand({ x, y }: Point, { districts, taken }: Register) {
  const block = blockOf(x, y);
  const isSquare = maybePlaza(x, y) && (block === DT || districts.has(block));
  return (isSquare || isKept(x, y)) && !taken.has(keyOf({ x, y }));
}

export function isFree(point: Point, register: Register) {
  return isLand(point.x, point.y) && !register.taken.has(keyOf(point)) && !isCityLand(point, register);
}

/** The share of a neighbourhood that nobody owns. */
export function freeShare(block: number, { takenInBlock }: Register) {
  return 1 - (takenInBlock.get(block) ?? 0) / (landInBlock.get(block) ?? 1);
}

/**
 * What each of the plots costs, bought one after the other; `parcel` is the side of the square they make. Somebody
 * without land pays for one plot no more than leaves the coins for a first shop.
 */
export function pricesOf(points: Point[], { buyer, own, districts, free, cheapLand }: Register, parcel = 1) {
  const most = own.length || points.length > 1 ? Number.POSITIVE_INFINITY : buyer.balance - FIRST_SHOP;
  return points.map((point, index) => {
    const clan = districts.get(blockOf(point.x, point.y));
    const price = landPrice(worthOfLand(point), {
      plotsOwned: own.length + index,
      free,
      clanDistrict: clan !== undefined && clan === buyer.clan,
      cheapLand,
      parcel,
    });
    return Math.max(0, Math.min(price, most));
  });
}
