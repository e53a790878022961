import { atPersonScale } from '../../kit/farm.ts';
import { DARK, material, STONE, shaded, WOOD } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { tube } from '../../kit/tube.ts';

const WATER = material('#3fb0dc', { pattern: 'water', gloss: 0.6, glow: '#3aa0d0', strength: 0.2 });
const GREEN = material('#2f7f5a', { gloss: 0.3 });

/** A long trough under a green hand pump. */
export default function waterTrough(model: Model): void {
  atPersonScale(model, 5, () => {
    for (const side of [-1, 1]) {
      model.box([2.5, 0.6, 0.1], WOOD, { y: 0.12, z: side * 0.4 });
      model.box([0.1, 0.6, 0.8], shaded(WOOD, 1.2), { x: side * 1.2, y: 0.12 });
      model.box([0.3, 0.16, 1], STONE, { x: side * 0.8 });
    }
    model.box([2.4, 0.05, 0.76], WATER, { y: 0.56 });
    model.at({ x: -1.65 }, () => {
      model.cylinder(0.32, 0.14, STONE, {}, 12);
      model.cylinder([0.12, 0.1], 1.2, GREEN, {}, 12);
      model.cylinder([0.17, 0.12], 0.3, GREEN, { y: 1.15 }, 12);
      model.ball(0.08, DARK, { y: 1.5 }, 1);
      tube(
        model,
        [
          [0, 1, 0],
          [0.35, 1.05, 0],
          [0.55, 0.9, 0],
        ],
        0.06,
        GREEN,
      );
      tube(
        model,
        [
          [0, 1.35, 0],
          [-0.3, 1.45, 0],
          [-0.55, 1.1, 0.1],
          [-0.6, 0.7, 0.1],
        ],
        0.04,
        DARK,
      );
    });
    for (let drop = 0; drop < 5; drop++)
      model.ball(0.045, material('#e6f8ff'), { x: -1.08, y: 0.84 - drop * 0.06 }, 0);
  });
}
