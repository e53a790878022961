import type { RoofStyle } from '../../../../records/houses/house-design.ts';
import { allCells, lkRects } from './rooms.ts';

/** How far a roof reaches beyond the walls, in cells. */
export const EAVES = 0.2;

/** The cells that lie below a roof. */
export type Covers = (x: number, y: number) => boolean;

/** How far a pitched roof has risen at a point of the grid, as if it rose by one for each cell. */
export function riseOver(covers: Covers, style: RoofStyle) {
  return style === 'hip' ? hip(covers) : gable(covers);
}

/** Which way leads out from under the roof at a corner or an edge; 0 and 0 below it. */
export function awayFrom(covers: Covers, u: number, v: number) {
  const missing = (dx: number, dy: number) => Number(!covers(Math.floor(u + dx), Math.floor(v + dy)));
  const [farLeft, farRight, nearLeft, nearRight] = [
    missing(-0.1, -0.1),
    missing(0.1, -0.1),
    missing(-0.1, 0.1),
    missing(0.1, 0.1),
  ];
  return [
    Math.sign(farRight + nearRight - farLeft - nearLeft),
    Math.sign(nearLeft + nearRight - farLeft - farRight),
  ] as const;
}

/** Rises evenly from every side. */
function hip(covers: Covers) {
  const open = allCells().filter(([x, y]) => !covers(x, y));
  return (u: number, v: number) => {
    const edge = Math.min(u, v, 10 - u, 10 - v);
    return open.reduce((nearest, [x, y]) => {
      const across = Math.max(x - u, u - x - 1, 0);
      return Math.min(nearest, Math.max(across, y - v, v - y - 1, 0));
    }, edge);
  };
}

/** Rises from the long sides of each part of the house to a ridge, which runs on into the next part's roof. */
function gable(covers: Covers) {
  const parts = lkRects(covers);
  return (u: number, v: number) =>
    parts.reduce((highest, [left, top, right, bottom]) => {
      const isAlongX = right - left >= bottom - top;
      const [from, to, along, across, near, far] = isAlongX
        ? [left, right, u, v, top, bottom]
        : [top, bottom, v, u, left, right];
      const half = (far - near) / 2;
      const isBeyond = along < from - half || along > to + half;
      return isBeyond ? highest : Math.max(highest, Math.min(across - near, far - across));
    }, 0);
}
