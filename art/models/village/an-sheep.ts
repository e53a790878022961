/*
 * Builds a sheep inside one onMeadow callback, whose bearing both the legs and the neck take. A
 * darker body ball is covered with 64 small wool balls, and the face, ears and eyes are drawn in
 * the callback of the neck.
 */
import type { View } from '../../catalogue.ts';
import { eyes, fourLegs, neck, onMeadow } from '../../kit/herd.ts';
import { material, shaded } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { GOLDEN_ANGLE } from '../../kit/trees.ts';

const WOOL = material('#fdf7e9');
const FACE = material('#4a3f45');
const LOCKS = 64;

export default function sheep(model: Model, view: View): void {
  onMeadow(model, view, (bearing) => {
    fourLegs(model, FACE, { height: 0.48, apart: [0.7, 0.36], thick: 0.065 }, bearing);
    model.ball(0.42, shaded(WOOL, 0.82), { y: 0.78, scale: [1.4, 0.92, 0.98] });
    for (let lock = 0; lock < LOCKS; lock++) {
      // Heights step evenly from 63/64 down to -63/64; the half keeps both poles free.
      const up = 1 - (2 * (lock + 0.5)) / LOCKS;
      const [flat, angle] = [Math.sqrt(1 - up * up), lock * GOLDEN_ANGLE];
      // These radii lie just inside the body's 0.588, 0.386 and 0.412, so the locks sink in.
      const place = {
        x: 0.58 * flat * Math.cos(angle),
        y: 0.78 + 0.37 * up,
        z: 0.4 * flat * Math.sin(angle),
      };
      model.ball(0.11 + 0.03 * model.random(), shaded(WOOL, 0.94 + 0.12 * model.random()), place, 1);
    }
    neck(model, WOOL, { x: 0.48, y: 0.85 }, [0.3, 0.18], 1.2, bearing, () => {
      model.cushion([0.4, 0.28, 0.26], FACE, { x: 0.14, y: -0.14 }, 0.12);
      model.ball(0.16, WOOL, { x: -0.02, y: 0.13, scale: [1, 0.8, 1.1] }, 1);
      eyes(model, 0.18, 0.05, 0.27, 0.035);
      for (const side of [-1, 1])
        model.ball(0.09, FACE, { x: 0, y: 0.04, z: side * 0.22, scale: [0.7, 0.5, 1.4] }, 1);
    });
  });
}
