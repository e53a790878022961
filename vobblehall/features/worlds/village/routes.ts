import type { Cell } from '../../../../records/worlds/village/layout.ts';

/** A route, as points at equal distances. */
export interface Route {
  points: readonly Cell[];
  /** In cells. */
  length: number;
  /** Whether it ends where it began. */
  isRound: boolean;
}

/** A position on a route, and the direction there. */
export interface RoutePosition {
  u: number;
  v: number;
  du: number;
  dv: number;
}

const POINT_SPACING = 0.1;
/** The direction is smoothed over this many points on both sides. */
const SMOOTHING_POINTS = 4;

export function routeAlong(paths: readonly (readonly Cell[])[], isRound = false): Route {
  const corners = paths.flat();
  const points: Cell[] = [];
  let left = 0;
  for (const [index, [u, v]] of corners.slice(1).entries()) {
    const [fromU, fromV] = corners[index] as Cell;
    const long = Math.hypot(u - fromU, v - fromV);
    for (; left < long; left += POINT_SPACING)
      points.push([fromU + ((u - fromU) * left) / long, fromV + ((v - fromV) * left) / long]);
    left -= long;
  }
  return { points, length: points.length * POINT_SPACING, isRound };
}

/** Returns the position after `distance` cells on a route, `aside` cells to the right of it. */
export function placeOn({ points, isRound }: Route, distance: number, aside = 0): RoutePosition {
  const at = (index: number) => {
    const within = isRound ? (index + points.length) % points.length : Math.min(points.length - 1, index);
    return points[Math.max(0, within)] as Cell;
  };
  const index = Math.floor(distance / POINT_SPACING);
  const share = distance / POINT_SPACING - index;
  const [u, v] = at(index);
  const [nextU, nextV] = at(index + 1);
  const [[backU, backV], [aheadU, aheadV]] = [at(index - SMOOTHING_POINTS), at(index + SMOOTHING_POINTS)];
  const long = Math.hypot(aheadU - backU, aheadV - backV) || 1;
  const [du, dv] = [(aheadU - backU) / long, (aheadV - backV) / long];
  return { u: u + (nextU - u) * share - dv * aside, v: v + (nextV - v) * share + du * aside, du, dv };
}

/** Like `placeOn`, for a route that is walked back and forth. Changes sides at both ends. */
export function placeBackAndForth(journey: Route, distance: number, aside = 0): RoutePosition {
  const { length } = journey;
  const walked = distance % (2 * length);
  const isBack = walked > length;
  const place = isBack ? 2 * length - walked : walked;
  const right = aside * Math.min(1, place, length - place);
  const { u, v, du, dv } = placeOn(journey, place, isBack ? -right : right);
  return isBack ? { u, v, du: -du, dv: -dv } : { u, v, du, dv };
}
