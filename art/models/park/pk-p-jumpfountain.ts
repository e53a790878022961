import { litPaint } from '../../kit/funfair.ts';
import { ringOf } from '../../kit/glass.ts';
import { cycle } from '../../kit/lists.ts';
import { CREAM, material, STEEL } from '../../kit/material.ts';
import type { Model, Point } from '../../kit/model.ts';

const LIGHTS = ['#3fd8ff', '#ff5fc8', '#8f7fff', '#5fffb0'];
const JETS = 8;

/** Jets that jump from one hole in the ground to the next. */
export default function jumpingFountain(model: Model): void {
  model.cylinder(7.6, 0.3, CREAM, {}, 48);
  model.cylinder(
    6.9,
    0.1,
    material('#5f9fc0', { pattern: 'slab', size: 0.9, gloss: 0.7, glow: '#2f8fc8', strength: 0.25 }),
    { y: 0.28 },
    48,
  );
  const holes = ringOf(JETS, 5, 0.4);
  for (const [jet, from] of holes.entries()) {
    const color = cycle(LIGHTS, jet);
    drawLeap(model, from, cycle(holes, jet + 3), color);
    model.cylinder(0.6, 0.16, litPaint(color, 2.6), { x: from[0], y: 0.3, z: from[2] }, 14);
    model.cylinder(0.32, 0.24, STEEL, { x: from[0], y: 0.3, z: from[2] }, 10);
    if (jet % 2) model.light(6, { x: from[0], y: 1.6, z: from[2] }, color, 1.1);
  }
}

/** A continuous jet that breaks into drops as it falls. */
function drawLeap(model: Model, from: Point, to: Point, color: string): void {
  const drops = 34;
  const water = material('#e4f7ff', { gloss: 0.7, glow: color, strength: 0.7 });
  for (let drop = 0; drop <= drops; drop++) {
    const part = drop / drops;
    const place = {
      x: from[0] + (to[0] - from[0]) * part,
      y: 0.4 + 4 * 7.5 * part * (1 - part),
      z: from[2] + (to[2] - from[2]) * part,
    };
    model.ball(0.34 - 0.14 * part + (part > 0.6 ? 0.1 * (drop % 2) : 0), water, place, 1);
  }
}
