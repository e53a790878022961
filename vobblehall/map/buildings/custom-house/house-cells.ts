/** Where the cells of a painted house lie around the middle of its plot, and how their faces are drawn. */
import { litc, type Rgb } from '../../light/colours.ts';
import { CUR } from '../../light/light.ts';
import { TH, TW } from '../../plots/grid.ts';
import type { Point, Surface } from '../../shapes/paint.ts';

export const SIDE = 8;
/** Of the plot's diamond, so that a little ground shows around the house. */
const CELL = 0.94 / SIDE;
const ACROSS = (CELL * TW) / 2;
const DOWN = (CELL * TH) / 2;

/** A point that is so many cells along the plot's two axes, and some pixels above the ground. */
export function at(u: number, v: number, height = 0): Point {
  return [(u - v) * ACROSS, (u + v - SIDE) * DOWN - height];
}

/** A part of a surface: faces that touch leave no gap between them. */
export function face(surface: Surface, colour: string, ...corners: Point[]) {
  surface.beginPath();
  for (const [x, y] of corners) surface.lineTo(x, y);
  surface.closePath();
  surface.fillStyle = surface.strokeStyle = colour;
  surface.lineWidth = 0.25;
  surface.fill();
  surface.stroke();
}

/** What each cell of a design is; beyond the plot there is nothing. */
export type Plan = (column: number, row: number) => string;

export function planOf(cells: string): Plan {
  return (column, row) =>
    (Math.min(column, row) >= 0 && Math.max(column, row) < SIDE && cells[SIDE * row + column]) || '.';
}

export function isRoom(kind: string) {
  return !'.gp'.includes(kind);
}

/** The light of the moment on a house, whose lamps keep it warm at night. */
export function lamplit([red, green, blue]: Rgb, k: number) {
  const { night } = CUR;
  const warm: Rgb = [red * (1 + 0.25 * night), green * (1 + 0.1 * night), blue * (1 - 0.4 * night)];
  return litc(warm, k * (1 + 0.5 * night));
}
