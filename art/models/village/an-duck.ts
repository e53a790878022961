import { BLACK, material, shaded } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

const FEATHERS = material('#f6f1e6');
const HEAD = material('#2f7f4f', { gloss: 0.4 });
const BILL = material('#f5a623');

/** Only the part above the water. */
export default function duck(model: Model): void {
  model.lot = 0;
  model.at({ scale: 4.4 }, () => {
    model.ball(0.24, FEATHERS, { y: 0.08, scale: [1.35, 0.72, 0.9] }, 2);
    for (const side of [-1, 1])
      model.ball(
        0.17,
        shaded(material('#a98a6a'), 1),
        { x: -0.05, y: 0.13, z: side * 0.13, scale: [1.3, 0.7, 0.5] },
        1,
      );
    model.ball(0.09, FEATHERS, { x: -0.33, y: 0.19, scale: [1.2, 0.9, 0.7] }, 1);
    model.bar([0.2, 0.12, 0], [0.27, 0.34, 0], [0.09, 0.07], HEAD, 8);
    model.ball(0.11, HEAD, { x: 0.29, y: 0.4 }, 2);
    model.cushion([0.14, 0.04, 0.09], BILL, { x: 0.43, y: 0.35 }, 0.02);
    for (const side of [-1, 1]) model.ball(0.02, BLACK, { x: 0.35, y: 0.43, z: side * 0.09 }, 0);
  });
}
