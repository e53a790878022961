/** The geometry of custom houses: where their cells lie on the plot, and how to draw faces. */
import { litc, type Rgb } from '../../light/colours.ts';
import { CUR } from '../../light/light.ts';
import { TH, TW } from '../../plots/grid.ts';
import type { Point, Surface } from '../../shapes/paint.ts';

export const SIDE = 8;
/** Leaves a margin of ground around the house. */
const CELL = 0.94 / SIDE;
const HALF_CELL_WIDTH = (CELL * TW) / 2;
const HALF_CELL_HEIGHT = (CELL * TH) / 2;

/** Converts cells along both axes, and pixels above the ground, to a point. */
export function at(u: number, v: number, height = 0): Point {
  return [(u - v) * HALF_CELL_WIDTH, (u + v - SIDE) * HALF_CELL_HEIGHT - height];
}

/** Fills a polygon. The stroke closes gaps between neighbouring faces. */
export function face(surface: Surface, colour: string, ...corners: Point[]) {
  surface.beginPath();
  for (const [x, y] of corners) surface.lineTo(x, y);
  surface.closePath();
  surface.fillStyle = surface.strokeStyle = colour;
  surface.lineWidth = 0.25;
  surface.fill();
  surface.stroke();
}

/** Returns the kind of a cell; an empty string outside of the plot. */
export type Plan = (column: number, row: number) => string;

export function planOf(cells: string): Plan {
  return (column, row) =>
    (Math.min(column, row) >= 0 && Math.max(column, row) < SIDE && cells[SIDE * row + column]) || '.';
}

export function isRoom(kind: string) {
  return !'.gp'.includes(kind);
}

/** Lights a colour for the time of day. Lamps keep houses warm at night. */
export function lamplit([red, green, blue]: Rgb, k: number) {
  const { night } = CUR;
  const warm: Rgb = [red * (1 + 0.25 * night), green * (1 + 0.1 * night), blue * (1 - 0.4 * night)];
  return litc(warm, k * (1 + 0.5 * night));
}
