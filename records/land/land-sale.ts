/** Which free land a player may buy. The page and the server share these rules. */

import { blockOf, CN, DT, isLand, isRoad, maybePlaza, zoneXY } from '../plots.ts';
import { isReserved } from '../reserved-land.ts';

interface Point {
  x: number;
  y: number;
}

/** Data about the buyer and the city for the rules. */
export interface LandBuyer {
  /** In the main city. Land elsewhere and land with a deed counts neither for prices nor for limits. */
  readonly own: readonly Point[];
  readonly level: number;
  readonly mostPlots: number;
  readonly isInDebt: boolean;
  isTaken(plot: Point): boolean;
  /** Whether a player has built a road there. */
  isLaid(plot: Point): boolean;
  /** Whether a block belongs to the buyer's clan or to another one. */
  districtOf(block: number): 'own' | 'others' | undefined;
  takenIn(block: number): number;
}

/** Every plot that the city sells. */
export const land: Point[] = Array.from({ length: CN * CN }, (_, index) => ({
  x: index % CN,
  y: Math.floor(index / CN),
})).filter(({ x, y }) => isLand(x, y) && !isReserved(x, y));

export const landInBlock = new Map<number, number>();
for (const { x, y } of land) landInBlock.set(blockOf(x, y), (landInBlock.get(blockOf(x, y)) ?? 0) + 1);

/** In how many neighbourhoods a player can own land. Industrial zones don't count. */
export function neighbourhoodLimit(level: number) {
  return 1 + Math.floor((level + 2) / 5);
}

export function nextNeighbourhoodAt(level: number) {
  return 5 * neighbourhoodLimit(level) - 2;
}

/** The number of plots that stay cheap for every player, so that newcomers can always start. */
export function starterPlots(free: number) {
  return free > 0.1 ? 6 : 3;
}

/** The last tenth of each neighbourhood is reserved for players with few plots. */
export function landOpen(free: number, plotsOwned: number) {
  return free > 0.1 || plotsOwned < starterPlots(free);
}

export function freeShare(block: number, { takenIn }: Pick<LandBuyer, 'takenIn'>) {
  return 1 - takenIn(block) / (landInBlock.get(block) ?? 1);
}

export function adjacentPlots({ x, y }: Point): Point[] {
  return [
    { x: x + 1, y },
    { x, y: y + 1 },
    { x: x - 1, y },
    { x, y: y - 1 },
  ];
}

/** The plot itself and the eight around it. */
export function surroundingPlots({ x, y }: Point): Point[] {
  return [-1, 0, 1].flatMap((dx) => [-1, 0, 1].map((dy) => ({ x: x + dx, y: y + dy })));
}

/** The distance in plots. Diagonal neighbours are 1 apart. */
export function distance(a: Point, b: Point) {
  return Math.max(Math.abs(a.x - b.x), Math.abs(a.y - b.y));
}

/** Plots that the city never sells: reserved ones, and the squares of Downtown and of clan districts. */
export function isCityLand({ x, y }: Point, { districtOf, isTaken }: LandBuyer) {
  const block = blockOf(x, y);
  const isSquare = maybePlaza(x, y) && (block === DT || districtOf(block) !== undefined);
  return (isSquare || isReserved(x, y)) && !isTaken({ x, y });
}

export function isFree(plot: Point, buyer: LandBuyer) {
  return isLand(plot.x, plot.y) && !buyer.isTaken(plot) && !isCityLand(plot, buyer);
}

function hasStreet(plots: readonly Point[], { isLaid }: LandBuyer) {
  return plots.flatMap(adjacentPlots).some((side) => isRoad(side.x, side.y) || isLaid(side));
}

/** Whether this purchase would exceed the player's limit of neighbourhoods. */
function exceedsNeighbourhoodLimit(plots: readonly Point[], { own, level }: LandBuyer) {
  if (plots.every(({ x, y }) => zoneXY(x, y) === 'industrial')) return false;
  const counted = [...own, ...plots].filter(({ x, y }) => zoneXY(x, y) !== 'industrial');
  return new Set(counted.map(({ x, y }) => blockOf(x, y))).size > neighbourhoodLimit(level);
}

/** New land has to touch the player's own, or begin a new neighbourhood if the level allows one. */
function whyNotThere(plots: readonly Point[], buyer: LandBuyer) {
  const { own } = buyer;
  // In the middle of a block, a newcomer couldn't build anything that earns coins.
  if (!own.length) return hasStreet(plots, buyer) ? null : 'first_plot_road';
  if (own.some((ownPlot) => plots.some((plot) => distance(ownPlot, plot) <= 1))) return null;
  const blocks = new Set(plots.map(({ x, y }) => blockOf(x, y)));
  const ownHere = own.filter(({ x, y }) => blocks.has(blockOf(x, y)));
  if (!ownHere.length) return exceedsNeighbourhoodLimit(plots, buyer) ? 'area_limit' : null;
  // Players without room to grow may continue elsewhere in the neighbourhood. Only decorations fit without a street.
  const isRoom = (plot: Point) =>
    isFree(plot, buyer) && hasStreet([plot], buyer) && !whyNotOwn([plot], buyer);
  return ownHere.some((ownPlot) => surroundingPlots(ownPlot).some(isRoom)) ? 'not_adjacent' : null;
}

/** Returns an error code if the player can't own this much more land here. */
function whyNotOwn(plots: readonly Point[], { own, mostPlots, isInDebt, districtOf }: LandBuyer) {
  if (plots.some(({ x, y }) => districtOf(blockOf(x, y)) === 'others')) return 'clan_district';
  if (isInDebt) return 'in_debt';
  return own.length + plots.length > mostPlots ? 'max_tiles' : null;
}

/** The same for land from another player. It needn't touch the buyer's own land in the neighbourhood. */
export function whyNotTakeOver(plots: readonly Point[], buyer: LandBuyer) {
  const blocks = new Set(plots.map(({ x, y }) => blockOf(x, y)));
  const isNear = buyer.own.some(
    (ownPlot) =>
      blocks.has(blockOf(ownPlot.x, ownPlot.y)) || plots.some((plot) => distance(ownPlot, plot) <= 1),
  );
  return (
    whyNotOwn(plots, buyer) ?? (!isNear && exceedsNeighbourhoodLimit(plots, buyer) ? 'area_limit' : null)
  );
}

/** Returns an error code if the player can't buy these plots. Doesn't check the price. */
export function whyNotBuy(plots: readonly Point[], buyer: LandBuyer) {
  if (plots.some((plot) => !isLand(plot.x, plot.y) || isCityLand(plot, buyer))) return 'not_buildable';
  if (plots.some(buyer.isTaken)) return 'tile_taken';
  const refusal = whyNotOwn(plots, buyer) ?? whyNotThere(plots, buyer);
  if (refusal) return refusal;
  const isKeptBack = ({ x, y }: Point) => {
    const block = blockOf(x, y);
    return !buyer.districtOf(block) && !landOpen(freeShare(block, buyer), buyer.own.length);
  };
  return plots.some(isKeptBack) ? 'kept_for_newcomers' : null;
}
