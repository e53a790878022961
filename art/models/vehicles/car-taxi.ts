import { car } from '../../kit/car.ts';
import { BLACK, material } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { onStreet } from '../../kit/vehicle.ts';

export default function taxi(model: Model): void {
  onStreet(model, () => {
    const roof = car(model, material('#f4b92b', { gloss: 0.75 }));
    model.cushion(
      [0.5, 0.28, 0.95],
      material('#fff4cf', { glow: '#ffdf8a', strength: 2.6 }),
      { x: -0.3, y: roof },
      0.08,
    );
    for (const side of [-1, 1]) {
      for (let square = 0; square < 9; square++) {
        const place = { x: -1.4 + square * 0.34, y: 0.66 + (square % 2) * 0.11, z: side * 1 };
        model.box([0.18, 0.11, 0.02], BLACK, place);
      }
    }
  });
}
