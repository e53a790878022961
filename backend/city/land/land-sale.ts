/** Who may buy which land. */
import { blockOf, DT, maybePlaza, WAR, zoneXY } from '../../../records/plots.ts';
import { type Call, need, Refused } from '../../define.ts';
import { landOpen } from '../economy/land.ts';
import { neighbourhoodLimit, plotLimit } from '../economy/levels.ts';
import { distance, isBesideStreet, keyOf, nextDoor, type Point, worthOfLand } from '../ground.ts';
import { freeShare, isCityLand, isFree, pricesOf, type Register } from './land-register.ts';

/** Whether land would begin more neighbourhoods than the buyer's level allows. */
function isTooFar(points: Point[], { own, level }: Register) {
  if (points.every(({ x, y }) => zoneXY(x, y) === 'industrial')) return false;
  const counted = [...own, ...points].filter(({ x, y }) => zoneXY(x, y) !== 'industrial');
  return new Set(counted.map(({ x, y }) => blockOf(x, y))).size > neighbourhoodLimit(level);
}

/** New land touches the buyer's own, or begins a new neighbourhood as far as the level allows. */
function whyNotThere(points: Point[], register: Register) {
  const { own } = register;
  if (own.some((mine) => points.some((point) => distance(mine, point) <= 1))) return null;
  const blocks = new Set(points.map(({ x, y }) => blockOf(x, y)));
  const ownHere = own.filter(({ x, y }) => blocks.has(blockOf(x, y)));
  if (ownHere.length) {
    // Whoever is hemmed in may go on elsewhere in the neighbourhood. Land without a street has room for trees only.
    const isRoom = (point: Point) =>
      isFree(point, register) && isBesideStreet([point], register.roads) && !whyNotOwn([point], register);
    return ownHere.some((mine) => nextDoor(mine).some(isRoom)) ? 'not_adjacent' : null;
  }
  return isTooFar(points, register) ? 'area_limit' : null;
}

/** Whether somebody may own so much more land there. */
function whyNotOwn(points: Point[], { buyer, level, tier, own, districts }: Register) {
  const isOthers = ({ x, y }: Point) => {
    const clan = districts.get(blockOf(x, y));
    return clan !== undefined && clan !== buyer.clan;
  };
  if (points.some(isOthers)) return 'clan_district';
  if (buyer.balance < 0) return 'in_debt';
  return own.length + points.length > plotLimit(level, tier) ? 'max_tiles' : null;
}

/** The same for land that another player sells, which may lie apart from the buyer's own in a neighbourhood. */
export function whyNotTakeOver(points: Point[], register: Register) {
  const blocks = new Set(points.map(({ x, y }) => blockOf(x, y)));
  const isNear = register.own.some(
    (mine) => blocks.has(blockOf(mine.x, mine.y)) || points.some((point) => distance(mine, point) <= 1),
  );
  return whyNotOwn(points, register) ?? (!isNear && isTooFar(points, register) ? 'area_limit' : null);
}

/** The code of what stands between a buyer and some plots, beside the price. */
export function whyNotBuy(points: Point[], register: Register) {
  const { own, taken, districts } = register;
  if (points.some((point) => isCityLand(point, register))) return 'not_buildable';
  if (points.some((point) => taken.has(keyOf(point)))) return 'tile_taken';
  const blocks = [...new Set(points.map(({ x, y }) => blockOf(x, y)))];
  const isKept = (block: number) =>
    !districts.has(block) && !landOpen(freeShare(block, register), own.length);
  const refusal = whyNotOwn(points, register) ?? whyNotThere(points, register);
  return refusal ?? (blocks.some(isKept) ? 'kept_for_newcomers' : null);
}

/** Sells some plots in one piece, or refuses; `parcel` is the side of the square they make. */
export async function sellLand(call: Call, points: Point[], register: Register, parcel?: number) {
  const refusal = whyNotBuy(points, register);
  if (refusal) throw new Refused(refusal);
  const owner = register.buyer.id;
  const prices = pricesOf(points, register, parcel);
  const deeds = points.map((point, index) => ({ ...point, land: worthOfLand(point), paid: prices[index] }));
  const price = prices.reduce((sum, each) => sum + each, 0);
  await call.pay(owner, -price, 'land');
  const sold = await call.all`insert into plots (x, y, owner, land, paid)
    select x, y, ${owner}, land, paid
    from json_to_recordset(${JSON.stringify(deeds)}) as deeds (x int, y int, land bigint, paid bigint)
    on conflict do nothing returning x`;
  need(sold.length === points.length, 'tile_taken');
  return price;
}

/** Makes the block around a plot the district of the buyer's clan. */
export async function claimBlock(call: Call, { x, y }: Point, { buyer, districts, takenInBlock }: Register) {
  const block = blockOf(x, y);
  need(buyer.clan, 'no_clan');
  need(block !== DT, 'downtown_is_open');
  need(!WAR.includes(block), 'war_block');
  need(!districts.has(block), 'district_taken');
  need(![...districts.values()].includes(buyer.clan), 'clan_has_district');
  need(!takenInBlock.get(block), 'block_not_empty');
  need(!maybePlaza(x, y), 'not_buildable');
  await call.all`update clans set block = ${block} where id = ${buyer.clan}`;
}
