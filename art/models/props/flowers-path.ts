/*
 * Places stepping stones along a sine curve and sets flower beds on either side of it. Stones,
 * beds and bench take their z from the same function, so a change to the curve moves them
 * together.
 */
import { drifts } from '../../kit/flowers.ts';
import { material } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { bench } from '../../kit/street.ts';

/** Long flower beds on both sides of winding stepping stones. */
export default function flowersAlongPath(model: Model): void {
  const stone = material('#ddcfb2', { pattern: 'rough' });
  for (let step = 0; step < 9; step++) {
    // Centres the nine stones on 0, from -6.6 to 6.6.
    const along = 1.65 * (step - 4);
    model.cylinder(0.62 + 0.12 * model.random(), 0.12, stone, { x: along, z: wayAt(along) }, 9);
  }
  drifts(
    model,
    ['#ffcf3f', '#ffffff', '#f0455f', '#ffb3c6', '#a770e8'].map((colour, index) => {
      const x = 2.5 * (index - 2);
      return [x, wayAt(x) - 2.5, 1.25 + 0.3 * model.random(), colour];
    }),
    0.8,
  );
  drifts(
    model,
    ['#8fb7ff', '#ff8a3c', '#ffe9a6', '#f0455f'].map((colour, index) => {
      // Subtracting 1.8 ends this row at x 3, which leaves room for the bench at 5.2.
      const x = 2.5 * (index - 1.8);
      return [x, wayAt(x) + 2.4, 1 + 0.3 * model.random(), colour];
    }),
    0.55,
  );
  bench(model, { x: 5.2, z: wayAt(5.2) + 2.6, scale: 1.2 });
}

function wayAt(x: number): number {
  return 1.6 * Math.sin(0.42 * x);
}
