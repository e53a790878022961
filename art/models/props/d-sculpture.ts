/*
 * Piles five shrinking rings and a glowing ball on a round plinth, with benches, lamps and bushes
 * around it. A running height carries the pile upwards, so a changed radius moves everything above
 * it.
 */
import { cycle } from '../../kit/lists.ts';
import { material, STONE, WHITE } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { bench, paving, streetLamp } from '../../kit/street.ts';
import { bush } from '../../kit/trees.ts';

const COLORS = ['#e83f5a', '#ffb52e', '#2f9fd0', '#6fc04a', '#8a5fd8'];

/** Five rings and a ball that balance on one another. */
export default function sculpture(model: Model): void {
  paving(model, [15.6, 15.6], material('#cfc9c0', { pattern: 'slab', size: 1.3 }));
  model.cylinder([4, 3.7], 0.9, WHITE, { y: 0.16 }, 40);
  model.cylinder(3, 0.5, STONE, { y: 1 }, 40);
  let y = 1.5;
  for (const [index, radius] of [2.2, 1.85, 1.5, 1.2, 0.9].entries()) {
    const paint = material(cycle(COLORS, index), {
      gloss: 0.7,
      glow: cycle(COLORS, index),
      strength: 0.22,
    });
    // Adding the radius before drawing gives the ring's centre, and adding it again with 0.1
    // clears its top. The first ring is centred at 3.7 and leaves y at 6.
    y += radius;
    model.ring(radius, 0.42, paint, { x: 0.25 * Math.sin(index * 2), y, turn: Math.PI / 4 + index * 0.62 });
    y += radius + 0.1;
  }
  model.ball(0.85, material('#f6c144', { gloss: 1, glow: '#ffc650', strength: 0.6 }), {
    x: 0.35,
    y: y + 0.7,
  });
  bush(model, { x: -6, z: -6, scale: 0.9 });
  bench(model, { x: -2.4, z: 6.8 });
  bench(model, { x: 6.8, z: -2.4, turn: Math.PI / 2 });
  streetLamp(model, { x: 2.6, z: 7 });
  streetLamp(model, { x: 7, z: 2.6 });
  model.light(12, { x: 5, y: 5, z: 5 }, '#fff0d0', 1.5);
}
