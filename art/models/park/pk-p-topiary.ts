import { CREAM, material, WHITE } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { type Clump, crown } from '../../kit/trees.ts';

/** The shape of a rabbit, from its feet to its ears. */
const RABBIT: Clump[] = [
  [0, 3, 0, 2.5],
  [0, 6.9, 0.4, 2],
  [-1.7, 1.5, 1.7, 1],
  [1.7, 1.5, 1.7, 1],
  ...[-1, 1].flatMap((side): Clump[] => [
    [side * 1.05, 9.3, 0, 0.6],
    [side * 1.3, 10.3, 0, 0.66],
    [side * 1.55, 11.3, 0, 0.62],
    [side * 1.7, 12.2, 0, 0.45],
  ]),
];
const BELLY: Clump[] = [[0, 3, 1.5, 1.55]];
const INK = material('#2a1f1a', { gloss: 0.8 });
const PINK = material('#ff8fb5');
const BOW = material('#f0304a', { gloss: 0.3 });

export default function topiary(model: Model): void {
  model.lot = 5;
  model.cylinder([3.6, 3.9], 0.9, CREAM, {}, 32);
  model.cylinder(3.5, 0.1, material('#6d4a2f'), { y: 0.88 }, 32);
  model.at({ turn: Math.PI / 4, scale: 1.12 }, () => {
    crown(model, RABBIT, material('#3f9138', { pattern: 'leaf' }), { leaf: 0.2, leaves: 95 });
    crown(model, BELLY, material('#a4d86a', { pattern: 'leaf' }), { leaf: 0.2, leaves: 95 });
    model.ball(0.42, PINK, { y: 6.7, z: 2.7 }, 1);
    for (const side of [-1, 1]) {
      model.ball(0.62, WHITE, { x: side * 0.85, y: 7.6, z: 2.1 }, 2);
      model.ball(0.36, INK, { x: side * 0.8, y: 7.55, z: 2.6 }, 2);
      model.ball(
        0.42,
        PINK,
        { x: side * 1.4, y: 10.7, z: 0.62, roll: -side * 0.2, scale: [0.8, 2.6, 0.4] },
        2,
      );
      model.ball(0.85, BOW, { x: side * 1.05, y: 4.9, z: 2.1, roll: side * 0.3, scale: [1.2, 0.85, 0.5] }, 2);
    }
    model.ball(0.45, BOW, { y: 4.9, z: 2.4 }, 1);
  });
  model.light(7, { x: 4, y: 5, z: 4 }, '#ffe0a8', 1.2);
}
