import { grDir } from '../view/projection.ts';
import { spr } from './sprite-drawing.ts';
import { SPR } from './sprites.ts';

const mirrored = new Map([
  ['px', 'pz'],
  ['pz', 'px'],
  ['nx', 'nz'],
  ['nz', 'nx'],
]);

/**
 * Draws a picture that depends on the direction, such as of a car, rotated with the map. Mirrors another direction if
 * there is no picture for this one. Returns false if there is neither.
 */
export function sprDir(
  surface: CanvasRenderingContext2D,
  base: string,
  facing: string,
  x: number,
  y: number,
  scale = 1,
) {
  const direction = grDir(facing);
  if (SPR.m.has(base + direction)) return spr(surface, base + direction, x, y, scale);
  const other = base + mirrored.get(direction);
  if (!SPR.m.has(other)) return false;
  surface.save();
  try {
    surface.translate(2 * x, 0);
    surface.scale(-1, 1);
    return spr(surface, other, x, y, scale);
  } finally {
    surface.restore();
  }
}
