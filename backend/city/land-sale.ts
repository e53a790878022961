/** Who may buy which land, and for how much. */
import { blockOf, DT, isLand, maybePlaza, zoneXY } from '../../records/plots.ts';
import { type Call, need, type Player, type Reading } from '../define.ts';
import { landOpen, landPrice } from './economy/land.ts';
import { neighbourhoodLimit, plotLimit } from './economy/levels.ts';
import { empireOf } from './empire.ts';
import {
  distance,
  keyOf,
  land,
  landInBlock,
  nextDoor,
  type Point,
  WAR_BLOCKS,
  worthOfLand,
} from './ground.ts';

/** The city as a buyer finds it. */
export interface Market {
  buyer: Player;
  level: number;
  /** The buyer's plots. */
  own: Point[];
  /** Whatever is owned in the neighbourhoods asked about, and next to them. */
  taken: Set<string>;
  /** How many plots of each of those neighbourhoods are owned. */
  takenInBlock: Map<number, number>;
  /** Whose clan a block belongs to. */
  districts: Map<number, number>;
  /** Share of the city's land that nobody owns. */
  free: number;
}

export async function marketFor(call: Reading, buyer: Player, points: Point[]): Promise<Market> {
  need(
    points.every(({ x, y }) => isLand(x, y)),
    'not_buildable',
  );
  const { level } = await empireOf(call, buyer);
  const own = await call.all<Point>`select x, y from plots where owner = ${buyer.id}`;
  const columns = points.map(({ x }) => x & ~7);
  const rows = points.map(({ y }) => y & ~7);
  const near = await call.all<Point>`select x, y from plots
    where x between ${Math.min(...columns) - 1} and ${Math.max(...columns) + 8}
      and y between ${Math.min(...rows) - 1} and ${Math.max(...rows) + 8}`;
  const takenInBlock = new Map<number, number>();
  for (const { x, y } of near) takenInBlock.set(blockOf(x, y), (takenInBlock.get(blockOf(x, y)) ?? 0) + 1);
  const clans = await call.all<{ id: number; block: number }>`
    select id, block from clans where block is not null`;
  const all = await call.one<{ count: number }>`select count(*) from plots where x < 80`;
  return {
    buyer,
    level,
    own,
    taken: new Set(near.map(keyOf)),
    takenInBlock,
    districts: new Map(clans.map(({ id, block }) => [block, id])),
    free: 1 - (all?.count ?? 0) / land.length,
  };
}

/** The square of Downtown and of each clan's block, as long as nothing stands there. */
export function isSquare({ x, y }: Point, { districts, taken }: Market) {
  const block = blockOf(x, y);
  return maybePlaza(x, y) && (block === DT || districts.has(block)) && !taken.has(keyOf({ x, y }));
}

export function isFree(point: Point, market: Market) {
  return isLand(point.x, point.y) && !market.taken.has(keyOf(point)) && !isSquare(point, market);
}

/** The share of a neighbourhood that nobody owns. */
export function freeShare(block: number, { takenInBlock }: Market) {
  return 1 - (takenInBlock.get(block) ?? 0) / (landInBlock.get(block) ?? 1);
}

/** New land touches the buyer's own, or begins a new neighbourhood as far as the level allows. */
function whyNotThere(points: Point[], market: Market) {
  const { own, level } = market;
  if (own.some((mine) => points.some((point) => distance(mine, point) <= 1))) return null;
  const blocks = new Set(points.map(({ x, y }) => blockOf(x, y)));
  const ownHere = own.filter(({ x, y }) => blocks.has(blockOf(x, y)));
  if (ownHere.length) {
    // Whoever is hemmed in may go on elsewhere in the neighbourhood.
    const hasRoom = ownHere.some((mine) => nextDoor(mine).some((point) => isFree(point, market)));
    return hasRoom ? 'not_adjacent' : null;
  }
  const counted = [...own, ...points].filter(({ x, y }) => zoneXY(x, y) !== 'industrial');
  const neighbourhoods = new Set(counted.map(({ x, y }) => blockOf(x, y)));
  const isIndustrial = points.every(({ x, y }) => zoneXY(x, y) === 'industrial');
  return isIndustrial || neighbourhoods.size <= neighbourhoodLimit(level) ? null : 'area_limit';
}

/** The code of what stands between a buyer and some plots, beside the price. */
export function whyNotBuy(points: Point[], market: Market) {
  const { buyer, level, own, taken, districts } = market;
  if (points.some((point) => isSquare(point, market))) return 'not_buildable';
  if (points.some((point) => taken.has(keyOf(point)))) return 'tile_taken';
  const blocks = [...new Set(points.map(({ x, y }) => blockOf(x, y)))];
  const isOthers = (block: number) => districts.has(block) && districts.get(block) !== buyer.clan;
  if (blocks.some(isOthers)) return 'clan_district';
  if (buyer.balance < 0) return 'in_debt';
  if (own.length + points.length > plotLimit(level)) return 'max_tiles';
  const isKept = (block: number) => !districts.has(block) && !landOpen(freeShare(block, market), own.length);
  return whyNotThere(points, market) ?? (blocks.some(isKept) ? 'kept_for_newcomers' : null);
}

/** What each of the plots costs, bought one after the other; `parcel` is the side of the square they make. */
export function pricesOf(points: Point[], { buyer, own, districts, free }: Market, parcel = 1) {
  return points.map((point, index) => {
    const clan = districts.get(blockOf(point.x, point.y));
    return landPrice(worthOfLand(point), {
      plotsOwned: own.length + index,
      free,
      clanDistrict: clan !== undefined && clan === buyer.clan,
      parcel,
    });
  });
}

export async function sellLand(call: Call, points: Point[], market: Market, parcel?: number) {
  const refusal = whyNotBuy(points, market);
  need(!refusal, refusal ?? '');
  const prices = pricesOf(points, market, parcel);
  const price = prices.reduce((sum, each) => sum + each, 0);
  await call.pay(market.buyer.id, -price, 'land');
  const sold = await call.all`insert into plots (x, y, owner, land, paid)
    select x, y, ${market.buyer.id}, land, paid from json_to_recordset(${JSON.stringify(
      points.map((point, index) => ({ ...point, land: worthOfLand(point), paid: prices[index] })),
    )}) as sold (x int, y int, land bigint, paid bigint)
    on conflict do nothing returning x`;
  need(sold.length === points.length, 'tile_taken');
  return price;
}

/** Makes the block around a plot the district of the buyer's clan. */
export async function claimBlock(call: Call, { x, y }: Point, { buyer, districts, takenInBlock }: Market) {
  const block = blockOf(x, y);
  need(buyer.clan, 'no_clan');
  need(block !== DT, 'downtown_is_open');
  need(!WAR_BLOCKS.includes(block), 'war_block');
  need(!districts.has(block), 'district_taken');
  need(![...districts.values()].includes(buyer.clan), 'clan_has_district');
  need(!takenInBlock.get(block), 'block_not_empty');
  need(!maybePlaza(x, y), 'not_buildable');
  await call.all`update clans set block = ${block} where id = ${buyer.clan}`;
}
