/*
 * Lays out a paved square with a pool, a diving board, a floating ring and four loungers beside a
 * parasol. The parts are placed by fixed numbers around the pool, so they must be moved along with
 * it.
 */
import { pool } from '../../kit/garden.ts';
import { material, PAVING, STEEL, WHITE } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { parasol } from '../../kit/street.ts';
import { bush } from '../../kit/trees.ts';

/** With a diving board, a swim ring and loungers. */
export default function swimmingPool(model: Model): void {
  model.lot = 5.8;
  model.box([11.4, 0.16, 11.4], PAVING);
  pool(model, [7.4, 5.8], { x: -0.6, y: 0.1, z: -0.8 });
  model.box([2.6, 0.16, 0.9], material('#4fb0e0'), { x: -4, y: 0.9, z: -0.8 });
  model.box([0.6, 0.8, 0.9], STEEL, { x: -4.9, y: 0.1, z: -0.8 });
  model.ring(0.65, 0.25, material('#ff6f8a', { gloss: 0.4 }), { x: 1.2, y: 0.55, z: 0.4, tilt: Math.PI / 2 });
  // The handrails' x of 3.1 is the pool's x of -0.6 plus half its length of 7.4.
  for (const z of [-0.2, 0.3]) model.bar([3.1, 0.2, z], [3.1, 1.2, z], 0.06, STEEL, 6);
  // The index alternates the colours of the backrests: red, orange, red, orange.
  for (const [index, x] of [-3.8, -2.3, 2.4, 3.9].entries()) {
    model.box([0.9, 0.35, 1.9], WHITE, { x, y: 0.16, z: 4 });
    model.box([0.85, 0.14, 1], material(index % 2 ? '#ffb24a' : '#e2503f'), {
      x,
      y: 0.5,
      z: 3.5,
      tilt: -0.6,
    });
  }
  parasol(model, '#e2503f', { x: 0.1, z: 4.2, scale: 0.95 });
  bush(model, { x: 4.8, z: -4.8, scale: 0.5 });
  bush(model, { x: -4.9, z: -4.9, scale: 0.5 });
}
