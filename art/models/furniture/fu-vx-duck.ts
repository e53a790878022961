import { inRoom } from '../../kit/furnish.ts';
import { BLACK, material, shaded, WHITE } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

const RUBBER = material('#ffcf24', { gloss: 0.55 });
const BEAK = material('#ff7a1f', { gloss: 0.5 });
const FOAM = material('#f4fcff', { gloss: 0.3 });

/** A rubber duck as large as an armchair, with some foam. */
export default function duck(model: Model): void {
  inRoom(model, () => {
    model.ball(0.36, RUBBER, { y: 0.29, scale: [1.12, 0.82, 0.98] }, 4);
    model.ball(0.22, RUBBER, { x: 0.16, y: 0.36, scale: [1, 1, 1] }, 3);
    model.bar([-0.26, 0.36, 0], [-0.47, 0.6, 0], [0.16, 0.03], RUBBER, 20);
    for (const side of [-1, 1]) {
      model.ball(
        0.2,
        shaded(RUBBER, 0.9),
        { x: -0.06, y: 0.34, z: side * 0.31, scale: [1.15, 0.7, 0.42], roll: 0.25 },
        3,
      );
      model.bar(
        [-0.16, 0.38, side * 0.34],
        [-0.34, 0.5, side * 0.33],
        [0.07, 0.015],
        shaded(RUBBER, 0.9),
        12,
      );
    }
    model.ball(0.235, RUBBER, { x: 0.17, y: 0.73 }, 4);
    model.bar([0.13, 0.93, 0], [0.07, 0.99, 0], [0.05, 0.012], RUBBER, 12);
    model.ball(0.12, BEAK, { x: 0.42, y: 0.715, scale: [1.1, 0.3, 1.05] }, 3);
    model.ball(0.1, shaded(BEAK, 0.75), { x: 0.39, y: 0.665, scale: [1, 0.3, 0.95] }, 3);
    for (const side of [-1, 1]) {
      model.ball(0.052, WHITE, { x: 0.33, y: 0.81, z: side * 0.12 }, 2);
      model.ball(0.038, BLACK, { x: 0.36, y: 0.815, z: side * 0.13 }, 2);
      model.ball(0.013, WHITE, { x: 0.39, y: 0.835, z: side * 0.125 }, 1);
    }
    for (let bubble = 0; bubble < 60; bubble++) {
      const [angle, size] = [bubble * 2.4, 0.03 + 0.075 * model.random() ** 2];
      const reach = 0.35 + 0.09 * model.random();
      model.ball(size, FOAM, { x: reach * Math.cos(angle), y: size * 0.7, z: reach * Math.sin(angle) }, 2);
    }
  });
}
