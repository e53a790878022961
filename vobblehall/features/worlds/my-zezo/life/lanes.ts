import { DIRECTIONS } from '../land/streets.ts';
import type { Tile } from '../state.ts';

export interface Car {
  code: string;
  /** Its street tile, and how far it has crossed it, 0 to 1. */
  tile: Tile;
  progress: number;
  /** The directions in which it entered and leaves the tile, as indices of `DIRECTIONS`. */
  from: number;
  to: number;
  /** In tiles a second. */
  speed: number;
  /** Seconds that it has waited, and its opacity. */
  waits: number;
  seen: number;
  isLeaving: boolean;
}

/** How far cars keep to the right of the middle, in tiles. */
const LANE_OFFSET = 0.2;

export function headingOf({ progress, from, to }: Car) {
  return progress < 0.5 ? from : to;
}

/** Returns a car's position in its lane: straight on, around a corner, or turning back at a dead end. */
export function placeOf({ tile: [x, y], progress, from, to }: Car): Tile {
  const [dx, dy] = DIRECTIONS[progress < 0.5 ? from : to] as Tile;
  const [inX, inY] = rightOf(from);
  const [outX, outY] = rightOf(to);
  if (from % 2 === to % 2) {
    const across = Math.min(1, Math.max(0, (progress - 0.35) / 0.3));
    const aside = (one: number, other: number) => LANE_OFFSET * (one + (other - one) * across);
    return [x + aside(inX, outX) + (progress - 0.5) * dx, y + aside(inY, outY) + (progress - 0.5) * dy];
  }
  const [laneX, laneY] = progress < 0.5 ? [inX, inY] : [outX, outY];
  const corner = [x + LANE_OFFSET * (inX + outX), y + LANE_OFFSET * (inY + outY)] as const;
  const edge = progress < 0.5 ? -0.5 : 0.5;
  const end = [x + edge * dx + LANE_OFFSET * laneX, y + edge * dy + LANE_OFFSET * laneY] as const;
  const away = 2 * Math.abs(progress - 0.5);
  return [corner[0] + (end[0] - corner[0]) * away, corner[1] + (end[1] - corner[1]) * away];
}

function rightOf(direction: number) {
  return DIRECTIONS[(direction + 1) % 4] as Tile;
}
