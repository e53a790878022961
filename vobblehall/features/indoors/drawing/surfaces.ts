import type { Surface } from '../../../map/shapes/paint.ts';
import { TILE } from '../view.ts';

/** The length of a tile along a wall, in room units. */
export const STEP = TILE / 2;

function drawTransformed(surface: Surface, [a, b, c, d]: [number, number, number, number], draw: () => void) {
  surface.save();
  surface.transform(a, b, c, d, 0, 0);
  draw();
  surface.restore();
}

/** Draws on the floor, in tiles. */
export function drawOnFloor(surface: Surface, draw: () => void) {
  drawTransformed(surface, [TILE / 2, TILE / 4, -TILE / 2, TILE / 4], draw);
}

/** Draws on the back wall. x grows from the corner to the right, and y is negative above the floor. */
export function drawOnBackWall(surface: Surface, draw: () => void) {
  drawTransformed(surface, [1, 0.5, 0, 1], draw);
}

/** Draws on the left wall. x is negative to the left of the corner, and y is negative above the floor. */
export function drawOnLeftWall(surface: Surface, draw: () => void) {
  drawTransformed(surface, [1, -0.5, 0, 1], draw);
}

export function drawGlowing(surface: Surface, colour: string, blur: number, draw: () => void) {
  surface.save();
  surface.shadowColor = colour;
  surface.shadowBlur = blur;
  draw();
  surface.restore();
}
