/*
 * Sets a lit basin with twelve arched jets that start near its rim and bend inwards around a tall
 * central one. Each jet is a list of points turned into a glowing tube.
 */
import { ringOf } from '../../kit/glass.ts';
import { material } from '../../kit/material.ts';
import type { Model, Point } from '../../kit/model.ts';
import { tube } from '../../kit/tube.ts';
import { gas, NIGHT_WALL } from './night.ts';

const COLORS = ['#ff5fd0', '#3fe8ff', '#a86bff'];
const WATER = material('#2f9fe8', { gloss: 0.8, glow: '#2fa8ff', strength: 0.9 });

/** Jets in three colours, with a high one in the middle. */
export default function neonFountain(model: Model): void {
  model.lot = 15;
  model.cylinder(13, 1, NIGHT_WALL, {}, 40);
  model.cylinder(12, 0.2, WATER, { y: 0.9 }, 40);
  model.ring(12.6, 0.34, gas('#3fe8ff'), { y: 1.1, tilt: Math.PI / 2 });
  for (const [index, [x, , z]] of ringOf(12, 9.4, 0).entries()) {
    // way runs from 0 to 1 along the jet. The distance from the centre shrinks from 9.4 to 1.88,
    // while the height goes from 1 up to 7.1 halfway and down to 2.2.
    const jet = Array.from({ length: 7 }, (_, step): Point => {
      const way = step / 6;
      return [x * (1 - 0.8 * way), 1 + 22 * way * (1 - way) + 1.2 * way, z * (1 - 0.8 * way)];
    });
    tube(model, jet, 0.22, gas(COLORS[index % 3] ?? '#fff', 1.7));
  }
  model.cylinder([0.7, 0.2], 13, gas('#d8f4ff', 1.8), { y: 1 }, 12);
  for (const [x, , z] of ringOf(4, 13, 0.6)) model.light(14, { x, y: 4, z }, '#5fc8ff', 1.4);
}
