import type { Front } from '../../../records/fronts.ts';
import { type Plan, pathBetween, type Tile } from './path.ts';

export interface Walker {
  /** The current position in tiles, which may be between two of them. */
  x: number;
  y: number;
  to: Tile;
  route: Tile[];
  front: Front;
  /** The distance walked, in tiles. Animates the feet. */
  walked: number;
}

/** Tiles per second. */
const TILES_PER_SECOND = 2.8;

/** Sends a player to a tile. Returns false if there is no path. */
export function walkTo(plan: Plan, walker: Walker, to: Tile) {
  const from = { x: Math.round(walker.x), y: Math.round(walker.y) };
  const route = pathBetween(plan, from, to);
  if (!route) return false;
  walker.to = { x: to.x, y: to.y };
  walker.route = route;
  return true;
}

export function walk(plan: Plan, walker: Walker, seconds: number) {
  let left = TILES_PER_SECOND * seconds;
  for (let next = walker.route[0]; next && left > 0; next = walker.route[0]) {
    const [x, y] = [next.x - walker.x, next.y - walker.y];
    const distance = Math.hypot(x, y);
    if (distance > 0.01)
      walker.front = Math.abs(x) > Math.abs(y) ? (x > 0 ? 'px' : 'nx') : y > 0 ? 'pz' : 'nz';
    const step = Math.min(left, distance);
    walker.walked += step;
    left -= step;
    if (step < distance) {
      walker.x += (x / distance) * step;
      walker.y += (y / distance) * step;
      return;
    }
    Object.assign(walker, { x: next.x, y: next.y });
    walker.route.shift();
  }
  const seat = seatOf(plan, walker);
  if (seat) walker.front = seat;
}

/** The direction that a seated player faces. Undefined for players on their feet. */
export function seatOf(plan: Plan, { to, route }: Walker) {
  return route.length ? undefined : plan.seatAt(to.x, to.y);
}
