/*
 * Draws the heart twice, as a white rim and as earth inside it, then fills it with tulips from a
 * staggered grid. Both parts are turned by 45 degrees in separate model.at calls, and these turns
 * must stay equal or the flowers leave the bed.
 */
import { cycle } from '../../kit/lists.ts';
import { material, WHITE } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

const PETALS = ['#ff5f7a', '#ffcf3f', '#ffffff', '#ff9ac8', '#8a6fe8'];

/** A heart-shaped bed of tulips in a white frame. */
export default function parkFlowers(model: Model): void {
  const green = material('#4f9a34', { pattern: 'leaf' });
  const earth = material('#6d4a2f');
  model.lot = 6.5;
  for (const [paint, size, height] of [
    [WHITE, 1, 0.5],
    [earth, 0.93, 0.6],
  ] as const) {
    // Earth is 0.93 as wide but 0.1 higher than the frame, so the white shows just as a border.
    model.at({ turn: Math.PI / 4, scale: [size, 1, size] }, () => {
      for (const x of [-2.3, 2.3]) model.cylinder(2.9, height, paint, { x, z: -1.6 }, 32);
      model.at({ tilt: Math.PI / 2, y: height }, () =>
        model.slab(
          [
            [-4.6, 0],
            [0, 5.6],
            [4.6, 0],
            [2.4, -2.6],
            [-2.4, -2.6],
          ],
          height,
          paint,
          { z: height / 2 },
        ),
      );
    });
  }
  model.at({ turn: Math.PI / 4 }, () => {
    for (let row = -4; row <= 5; row++) {
      for (let column = -5; column <= 5; column++) {
        // Odd rows shift by 0.4. Negative ones do too, as -3 % 2 is -1, which counts as true.
        const [x, z] = [column * 0.92 + (row % 2 ? 0.4 : 0), row * 0.95];
        const inLobe = Math.hypot(Math.abs(x) - 2.3, z + 1.6) < 2.5;
        const inPoint = z > -2.4 && Math.abs(x) < (4.9 - z) * 0.8 && z < 4.8 && Math.abs(x) < 4.2;
        if (!inLobe && !inPoint) continue;
        model.ball(0.4, green, { x, y: 0.85, z }, 0);
        model.ball(
          0.36,
          material(cycle(PETALS, Math.round(Math.hypot(x, z)) + 10)),
          { x, y: 1.35, z, scale: [1, 1.25, 1] },
          1,
        );
      }
    }
  });
}
