import type { View } from '../../catalogue.ts';
import { eyes, fourLegs, neck, onMeadow } from '../../kit/herd.ts';
import { material, shaded, WHITE } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

const COAT = material('#b86a34');
const MANE = material('#4a2c1c');

/** Chestnut with white socks. */
export default function horse(model: Model, view: View): void {
  onMeadow(model, view, (bearing) => {
    fourLegs(model, COAT, { height: 0.95, apart: [1.1, 0.4], thick: 0.085 }, bearing, WHITE);
    model.cushion([1.6, 0.72, 0.62], COAT, { y: 0.82 }, 0.3);
    model.bar([-0.78, 1.4, 0], [-1.05, 0.7, 0], [0.13, 0.05], MANE, 7);
    neck(model, COAT, { x: 0.64, y: 1.34 }, [0.6, 0.25], 1.7, bearing, () => {
      model.at({ roll: -0.5 }, () => {
        model.cushion([0.66, 0.28, 0.26], COAT, { x: 0.2, y: -0.12 }, 0.12);
        model.ball(0.13, shaded(COAT, 0.6), { x: 0.5 }, 1);
        model.box([0.4, 0.04, 0.09], WHITE, { x: 0.22, y: 0.15 });
        eyes(model, 0.12, 0.06, 0.27);
        for (const side of [-1, 1])
          model.cylinder([0.055, 0.01], 0.2, COAT, { x: -0.05, y: 0.12, z: side * 0.09 }, 6);
      });
      for (let lock = 0; lock < 5; lock++)
        model.ball(0.12, MANE, { x: -0.12 - 0.11 * lock, y: 0.16 - 0.1 * lock, scale: [0.9, 1.1, 0.6] }, 1);
    });
  });
}
