/** Which free land a player may buy. The page shows by these rules what the server sells by them. */
import { isKept } from '../kept-land.ts';
import { blockOf, CN, DT, isLand, isRoad, maybePlaza, zoneXY } from '../plots.ts';

interface Point {
  x: number;
  y: number;
}

/** What the rules ask about somebody who wants land, and about the city around it. */
export interface LandSeeker {
  /**
   * The plots in the main city: land elsewhere counts neither for prices nor for limits, nor does what comes with a
   * deed.
   */
  readonly own: readonly Point[];
  readonly level: number;
  readonly mostPlots: number;
  readonly isInDebt: boolean;
  isTaken(plot: Point): boolean;
  /** Whether somebody has laid a road there. */
  isLaid(plot: Point): boolean;
  /** Whose clan a block belongs to, if anybody's. */
  districtOf(block: number): 'own' | 'others' | undefined;
  takenIn(block: number): number;
}

/** Every plot that the city sells. */
export const land: Point[] = Array.from({ length: CN * CN }, (_, index) => ({
  x: index % CN,
  y: Math.floor(index / CN),
})).filter(({ x, y }) => isLand(x, y) && !isKept(x, y));

/** How many of them lie in each neighbourhood. */
export const landInBlock = new Map<number, number>();
for (const { x, y } of land) landInBlock.set(blockOf(x, y), (landInBlock.get(blockOf(x, y)) ?? 0) + 1);

/** In how many neighbourhoods one may own land. Industry doesn't count: it is open to everybody. */
export function neighbourhoodLimit(level: number) {
  return 1 + Math.floor((level + 2) / 5);
}

/** The level that opens one neighbourhood more. */
export function nextNeighbourhoodAt(level: number) {
  return 5 * neighbourhoodLimit(level) - 2;
}

/** Plots that stay cheap for everybody, so that whoever comes last finds a place. */
export function starterPlots(free: number) {
  return free > 0.1 ? 6 : 3;
}

/** The last tenth of each neighbourhood is kept for players who have only a few plots. */
export function landOpen(free: number, plotsOwned: number) {
  return free > 0.1 || plotsOwned < starterPlots(free);
}

/** The share of a neighbourhood that nobody owns. */
export function freeShare(block: number, { takenIn }: Pick<LandSeeker, 'takenIn'>) {
  return 1 - takenIn(block) / (landInBlock.get(block) ?? 1);
}

/** The plots beside one, where a street must run. */
export function beside({ x, y }: Point): Point[] {
  return [
    { x: x + 1, y },
    { x, y: y + 1 },
    { x: x - 1, y },
    { x, y: y - 1 },
  ];
}

/** The eight plots around one, and itself. */
export function nextDoor({ x, y }: Point): Point[] {
  return [-1, 0, 1].flatMap((dx) => [-1, 0, 1].map((dy) => ({ x: x + dx, y: y + dy })));
}

/** How many plots apart two places are, counted as players see it: a corner is next door. */
export function distance(a: Point, b: Point) {
  return Math.max(Math.abs(a.x - b.x), Math.abs(a.y - b.y));
}

/** What the city never sells: the squares of Downtown and of each clan's block, and the land that it keeps. */
export function isCityLand({ x, y }: Point, { districtOf, isTaken }: LandSeeker) {
  const block = blockOf(x, y);
  const isSquare = maybePlaza(x, y) && (block === DT || districtOf(block) !== undefined);
  return (isSquare || isKept(x, y)) && !isTaken({ x, y });
}

export function isFree(plot: Point, seeker: LandSeeker) {
  return isLand(plot.x, plot.y) && !seeker.isTaken(plot) && !isCityLand(plot, seeker);
}

function hasStreet(plots: readonly Point[], { isLaid }: LandSeeker) {
  return plots.flatMap(beside).some((side) => isRoad(side.x, side.y) || isLaid(side));
}

/** Whether land would begin more neighbourhoods than the player's level allows. */
function isTooFar(plots: readonly Point[], { own, level }: LandSeeker) {
  if (plots.every(({ x, y }) => zoneXY(x, y) === 'industrial')) return false;
  const counted = [...own, ...plots].filter(({ x, y }) => zoneXY(x, y) !== 'industrial');
  return new Set(counted.map(({ x, y }) => blockOf(x, y))).size > neighbourhoodLimit(level);
}

/** New land touches the player's own, or begins a new neighbourhood as far as the level allows. */
function whyNotThere(plots: readonly Point[], seeker: LandSeeker) {
  const { own } = seeker;
  // Whoever starts in the middle of a block can build nothing there that pays.
  if (!own.length) return hasStreet(plots, seeker) ? null : 'first_plot_road';
  if (own.some((mine) => plots.some((plot) => distance(mine, plot) <= 1))) return null;
  const blocks = new Set(plots.map(({ x, y }) => blockOf(x, y)));
  const ownHere = own.filter(({ x, y }) => blocks.has(blockOf(x, y)));
  if (!ownHere.length) return isTooFar(plots, seeker) ? 'area_limit' : null;
  // Whoever is hemmed in may go on elsewhere in the neighbourhood. Land without a street has room for trees only.
  const isRoom = (plot: Point) =>
    isFree(plot, seeker) && hasStreet([plot], seeker) && !whyNotOwn([plot], seeker);
  return ownHere.some((mine) => nextDoor(mine).some(isRoom)) ? 'not_adjacent' : null;
}

/** Whether somebody may own so much more land there. */
function whyNotOwn(plots: readonly Point[], { own, mostPlots, isInDebt, districtOf }: LandSeeker) {
  if (plots.some(({ x, y }) => districtOf(blockOf(x, y)) === 'others')) return 'clan_district';
  if (isInDebt) return 'in_debt';
  return own.length + plots.length > mostPlots ? 'max_tiles' : null;
}

/** The same for land that another player sells, which may lie apart from the buyer's own in a neighbourhood. */
export function whyNotTakeOver(plots: readonly Point[], seeker: LandSeeker) {
  const blocks = new Set(plots.map(({ x, y }) => blockOf(x, y)));
  const isNear = seeker.own.some(
    (mine) => blocks.has(blockOf(mine.x, mine.y)) || plots.some((plot) => distance(mine, plot) <= 1),
  );
  return whyNotOwn(plots, seeker) ?? (!isNear && isTooFar(plots, seeker) ? 'area_limit' : null);
}

/** The code of what stands between a player and some plots, beside the price. */
export function whyNotBuy(plots: readonly Point[], seeker: LandSeeker) {
  if (plots.some((plot) => !isLand(plot.x, plot.y) || isCityLand(plot, seeker))) return 'not_buildable';
  if (plots.some(seeker.isTaken)) return 'tile_taken';
  const refusal = whyNotOwn(plots, seeker) ?? whyNotThere(plots, seeker);
  if (refusal) return refusal;
  const isKeptBack = ({ x, y }: Point) => {
    const block = blockOf(x, y);
    return !seeker.districtOf(block) && !landOpen(freeShare(block, seeker), seeker.own.length);
  };
  return plots.some(isKeptBack) ? 'kept_for_newcomers' : null;
}
