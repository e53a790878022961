import type { Rgb } from '../../light/colours.ts';
import { line, type Surface } from '../../shapes/paint.ts';
import { at, face, isRoom, lamplit, type Plan, SIDE } from './house-cells.ts';

/** Pixels that a roof rises for each cell. */
const PITCH = 2.1;
const MAX_CELLS = 16;

export type Corner = readonly [u: number, v: number, rise: number];

/** The distance from the nearest wall, in cells: roofs rise evenly from there. */
function riseAt(plan: Plan, u: number, v: number) {
  let nearest = SIDE;
  for (let column = -1; column <= SIDE; column++)
    for (let row = -1; row <= SIDE; row++) {
      if (isRoom(plan(column, row))) continue;
      const across = Math.max(column - u, u - column - 1, 0);
      nearest = Math.min(nearest, Math.max(across, row - v, v - row - 1));
    }
  return nearest;
}

/** Returns a function that draws the roof above one room. Adjoining rooms share a roof. */
export function roofOver(plan: Plan, height: number, tiles: Rgb) {
  const point = ([u, v, rise]: Corner) => at(u, v, height + PITCH * rise);
  return slopes({
    riseOf: (u, v) => riseAt(plan, u, v),
    drawHalf: (surface, half, light) => face(surface, lamplit(tiles, light), ...half.map(point)),
    drawRow(surface, [from, to]) {
      if (from[2]) line(surface, 'rgba(20,10,30,.16)', 0.3, point(from), point(to));
    },
  });
}

type Edge = readonly [from: Corner, to: Corner];
export type Half = readonly [Corner, Corner, Corner];

interface Roof {
  /** The roof's height at each half cell. */
  riseOf(u: number, v: number): number;
  /** Draws one of the two flat triangles of a quarter. */
  drawHalf(surface: Surface, half: Half, light: number): void;
  /** Draws rows of tiles along a level edge. */
  drawRow?(surface: Surface, edge: Edge): void;
}

/** Returns a function that draws the roof above one cell. */
export function slopes(roof: Roof) {
  const rises = new Map<number, number>();
  const corner = (u: number, v: number): Corner => {
    const key = 2 * (u + 2 * MAX_CELLS * v);
    const rise = rises.get(key) ?? roof.riseOf(u, v);
    rises.set(key, rise);
    return [u, v, rise];
  };

  /** A quarter is flat, or has one fold. */
  function drawQuarter(surface: Surface, u: number, v: number) {
    const back = corner(u, v);
    const right = corner(u + 0.5, v);
    const left = corner(u, v + 0.5);
    const front = corner(u + 0.5, v + 0.5);
    const isFoldedDown = back[2] !== front[2] && right[2] === left[2];
    const halves: Half[] = isFoldedDown
      ? [
          [back, right, front],
          [back, left, front],
        ]
      : [
          [left, back, right],
          [left, front, right],
        ];
    for (const half of halves) roof.drawHalf(surface, half, lightOn(half));
    for (const edge of [
      [back, right],
      [back, left],
    ] as const)
      if (edge[0][2] === edge[1][2]) roof.drawRow?.(surface, edge);
  }

  return (surface: Surface, column: number, row: number) => {
    for (const v of [row, row + 0.5]) for (const u of [column, column + 0.5]) drawQuarter(surface, u, v);
  };
}

/** The sun shines from the left. The middle corner is the one with the right angle. */
function lightOn([one, corner, other]: Half) {
  const [alongU, alongV] = one[1] === corner[1] ? [one, other] : [other, one];
  const slopeU = (alongU[2] - corner[2]) * (alongU[0] - corner[0]);
  const slopeV = (alongV[2] - corner[2]) * (alongV[1] - corner[1]);
  if (slopeV < 0) return 1;
  if (slopeU < 0) return 0.74;
  if (slopeU > 0) return 1.16;
  return slopeV > 0 ? 0.9 : 1.06;
}
