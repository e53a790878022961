/*
 * Nests deck, tiles and water as solid boxes, each smaller and with a slightly higher top, so the
 * pool needs no hole. The ladder, ring, duck and lights are then placed around the water surface
 * at 0.125.
 */
import { inGarden } from '../../kit/furnish.ts';
import { material, STEEL, shaded, WHITE } from '../../kit/material.ts';
import type { Model, Point } from '../../kit/model.ts';
import { tube } from '../../kit/tube.ts';

const DECK = material('#c99a63', { pattern: 'plank', size: 0.14 });
const TILE = material('#f2ead9', { pattern: 'slab', size: 0.2 });
const WATER = material('#2fb4dc', {
  pattern: 'water',
  size: 0.35,
  gloss: 0.7,
  glow: '#35c8f0',
  strength: 0.6,
});
const YELLOW = material('#ffcf2e', { gloss: 0.4 });
const PINK = material('#ff6f9a', { gloss: 0.4 });

/** A pool in a wooden deck, with a ladder, a swim ring and a rubber duck. */
export default function pool(model: Model): void {
  inGarden(model, 2.1, () => {
    model.box([2.5, 0.1, 3.5], DECK);
    model.box([1.86, 0.12, 2.86], TILE);
    // The top is at 0.105 + 0.02 = 0.125, or 0.005 above the tiles. At equal heights the two
    // surfaces would flicker.
    model.box([1.6, 0.02, 2.6], WATER, { y: 0.105 });
    for (const z of [-0.16, 0.16]) {
      const rail: Point[] = [
        [-0.98, 0.1, z],
        [-0.96, 0.52, z],
        [-0.82, 0.6, z],
        [-0.72, 0.46, z],
        [-0.72, 0.1, z],
      ];
      tube(model, rail, 0.022, STEEL);
    }
    for (const y of [0.18, 0.3]) model.box([0.05, 0.025, 0.32], STEEL, { x: -0.72, y });
    model.ring(0.24, 0.085, PINK, { x: 0.2, y: 0.17, z: 0.72, tilt: Math.PI / 2 });
    for (let stripe = 0; stripe < 4; stripe++) {
      const angle = (stripe * Math.PI) / 2;
      const place = { x: 0.2 + 0.24 * Math.cos(angle), y: 0.17, z: 0.72 + 0.24 * Math.sin(angle) };
      // Each band is a ball slightly thicker than the ring, 0.093 against 0.085, so it covers the
      // pink. The turn of -angle points its flattened side along the ring.
      model.ball(0.093, WHITE, { ...place, turn: -angle, scale: [1, 1, 0.55] }, 2);
    }
    model.at({ x: -0.1, y: 0.12, z: -0.6, turn: 0.5 }, () => drawDuck(model));
    for (const [x, z] of [
      [0.5, -1.1],
      [0.5, 1.1],
      [-0.5, 0],
    ] as const)
      model.light(7, { x, y: 0.5, z }, '#58d8ff', 0.5);
  });
}

/**
 * The duck faces +x, with its tail at -x. Its body reaches 0.104 below a centre at 0.06, so when
 * placed at 0.12 it dips about 0.05 into the water.
 */
function drawDuck(model: Model): void {
  model.ball(0.13, YELLOW, { y: 0.06, scale: [1.25, 0.8, 1] }, 3);
  model.ball(0.05, shaded(YELLOW, 0.95), { x: -0.15, y: 0.12, roll: 0.6, scale: [1.2, 0.7, 1] }, 2);
  model.ball(0.085, YELLOW, { x: 0.08, y: 0.2 }, 3);
  model.ball(0.035, material('#f27a1c'), { x: 0.17, y: 0.19, scale: [1.2, 0.5, 1] }, 2);
}
