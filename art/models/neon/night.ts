import { litPaint } from '../../kit/funfair.ts';
import { type Material, material } from '../../kit/material.ts';
import type { FlatPoint, Model, Placement } from '../../kit/model.ts';
import { palmTree } from '../../kit/trees.ts';

/** Parts for the world where it is always night: dark walls and colourful lights. */

export const CITY_LIGHT = ['#5fe8ff', '#ff7ad8', '#ffc27a', '#a88aff', '#ffb04a', '#7fd0ff'];
const BLACKTOP = material('#34365c', {
  pattern: 'slab',
  size: 2,
  gloss: 0.5,
  glow: '#3a3f8f',
  strength: 0.12,
});
export const NIGHT_WALL = material('#2c2f4e', { gloss: 0.3, glow: '#3a3f8f', strength: 0.14 });

/** A neon tube. */
export function gas(color: string, strength = 2.4): Material {
  return litPaint(color, strength);
}

/** Four tubes around a block. */
export function neonEdge(
  model: Model,
  [width, depth]: FlatPoint,
  y: number,
  color: string,
  thick = 0.3,
): void {
  const [x, z, tube] = [width / 2, depth / 2, gas(color)];
  for (const side of [-1, 1]) {
    model.box([width + thick, thick, thick], tube, { y, z: side * z });
    model.box([thick, thick, depth + thick], tube, { x: side * x, y });
  }
}

/** The ground of a lot: dark slabs with a border of light, illuminated palms, and lamps. */
export function plaza(model: Model, size: number, color: string, palms: readonly FlatPoint[]): void {
  model.box([size, 0.3, size], BLACKTOP);
  neonEdge(model, [size - 1.4, size - 1.4], 0.25, color, 0.36);
  for (const [x, z] of palms) drawPalm(model, color, { x, y: 0.3, z });
  for (const part of [-0.26, 0.26])
    for (const [x, z] of [
      [part * size, size * 0.43],
      [size * 0.43, part * size],
    ] as const)
      model.light(16, { x, y: 4, z }, color, 1.5);
}

function drawPalm(model: Model, color: string, place: Placement): void {
  model.at(place, () => {
    model.cylinder(1.6, 0.6, NIGHT_WALL, {}, 20);
    model.ring(1.6, 0.16, gas(color), { y: 0.6, tilt: Math.PI / 2 });
    palmTree(model, { scale: 1.5 });
    model.light(9, { x: 1, y: 4.6, z: 1 }, color, 1.3);
  });
}
