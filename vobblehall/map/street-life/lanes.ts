import { CN, isRoad, LAND, LANES } from '../../../records/plots.ts';
import { randomBetween } from '../../shared/chance.ts';
import type { Plot } from '../state.ts';

/** A person or vehicle that moves along a street. */
export interface Mover {
  /** Whether it moves along x instead of y. */
  h: boolean;
  /** The line that it follows, and its position on that line, in plots. */
  l: number;
  p: number;
  /** Plots per step. Negative towards smaller coordinates. */
  v: number;
}

/** Towards larger x, larger y, smaller x or smaller y, which is clockwise. */
export type Heading = 0 | 1 | 2 | 3;

export const AHEAD = 0;
export const RIGHT = 1;
export const BACK = 2;
export const LEFT = 3;

const FACINGS = ['px', 'pz', 'nx', 'nz'] as const;
const DIRECTIONS = [
  [1, 0],
  [0, 1],
  [-1, 0],
  [0, -1],
] as const;

export function headingOf({ h, v }: Mover): Heading {
  if (h) return v > 0 ? 0 : 2;
  return v > 0 ? 1 : 3;
}

export function facingOf(mover: Mover) {
  return FACINGS[headingOf(mover)];
}

export function turned(heading: Heading, quarters: number) {
  return ((heading + quarters) & 3) as Heading;
}

/** Whether this direction leads to larger coordinates. */
export function isUpward(heading: Heading) {
  return heading < 2;
}

/** Puts it on the line `l`, at position `p`. */
export function sendAlong(mover: Mover, heading: Heading, l: number, p: number) {
  mover.h = heading % 2 === 0;
  mover.l = l;
  mover.p = p;
  mover.v = isUpward(heading) ? Math.abs(mover.v) : -Math.abs(mover.v);
}

/** The coordinates of streets with traffic, along x as along y. The last one is at the city's south edge. */
export const STREETS = [...LANES, CN - 1];

/** Whether cars and people use this plot of street. The street behind the airport is a dead end. */
export function isLane(x: number, y: number) {
  const isLine = (STREETS.includes(x) && (x !== 7 || y < 56)) || STREETS.includes(y);
  return isLine && isRoad(x, y);
}

export function ahead(x: number, y: number, heading: Heading, plots = 1) {
  const [dx, dy] = DIRECTIONS[heading];
  return [x + dx * plots, y + dy * plots] as const;
}

export type Spot = Pick<Mover, 'h' | 'l' | 'p'>;

/** The middle of each plot of street between crossings. */
const SPOTS: Spot[] = [];
for (let x = 0; x < LAND; x++)
  for (let y = 0; y < CN; y++) {
    if (!isLane(x, y) || x % 8 === y % 8) continue;
    SPOTS.push(y % 8 === 7 ? { h: true, l: y, p: x } : { h: false, l: x, p: y });
  }

/** The position on a street that is nearest to a plot, of those that suit. */
export function nearestSpot({ x, y }: Plot, suits: (spot: Spot) => boolean) {
  let nearest = Number.POSITIVE_INFINITY;
  let found: Spot | undefined;
  for (const spot of SPOTS) {
    const across = (spot.h ? spot.p : spot.l) - x;
    const down = (spot.h ? spot.l : spot.p) - y;
    const away = across * across + down * down;
    if (away >= nearest || !suits(spot)) continue;
    nearest = away;
    found = spot;
  }
  return found;
}

export function anyPlot(): Plot {
  return { x: randomBetween(0, LAND), y: randomBetween(0, CN) };
}

export function nearestStreet(coordinate: number) {
  return Math.round((coordinate - 7) / 8) * 8 + 7;
}

/** The id of one side of a crossing, where people cross the street and cars drive. */
export function armOf(x: number, y: number, side: Heading) {
  return (x * CN + y) * 4 + side;
}
