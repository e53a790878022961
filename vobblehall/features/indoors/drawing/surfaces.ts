import type { Surface } from '../../../map/shapes/paint.ts';
import { TILE } from '../view.ts';

/** How long a tile is on a wall. */
export const STEP = TILE / 2;

function within(surface: Surface, [a, b, c, d]: [number, number, number, number], draw: () => void) {
  surface.save();
  surface.transform(a, b, c, d, 0, 0);
  draw();
  surface.restore();
}

/** Draws on the floor, in tiles. */
export function onFloor(surface: Surface, draw: () => void) {
  within(surface, [TILE / 2, TILE / 4, -TILE / 2, TILE / 4], draw);
}

/** Draws on the back wall: from 0 in the corner to the right, and up from 0 to below 0. */
export function onBackWall(surface: Surface, draw: () => void) {
  within(surface, [1, 0.5, 0, 1], draw);
}

/** Draws on the left wall: from 0 in the corner to the left, below 0, and up in the same way. */
export function onLeftWall(surface: Surface, draw: () => void) {
  within(surface, [1, -0.5, 0, 1], draw);
}

/** Something that shines by itself. */
export function glowing(surface: Surface, colour: string, blur: number, draw: () => void) {
  surface.save();
  surface.shadowColor = colour;
  surface.shadowBlur = blur;
  draw();
  surface.restore();
}
