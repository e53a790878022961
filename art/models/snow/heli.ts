import { DARK, material, STEEL, WHITE } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

const RED = material('#e0302c', { gloss: 0.7 });
const GLASS = material('#7fd0f0', { gloss: 0.9, glow: '#ffb85a', strength: 0.6 });
const LAMP = material('#fff6dc', { glow: '#fff0c4', strength: 3.4 });

/** A red helicopter with a white cross-band. */
export default function helicopter(model: Model): void {
  model.lot = 0;
  model.ball(2.2, RED, { y: 3, scale: [1.5, 0.95, 0.92] }, 3);
  model.ball(1.95, GLASS, { x: 1.6, y: 3, scale: [1.05, 0.86, 0.94] }, 3);
  model.ring(1.98, 0.14, RED, { x: 1.7, y: 3, turn: Math.PI / 2 });
  model.bar([1.6, 4.75, 0], [3.6, 3, 0], 0.13, RED, 6);
  model.ring(2.02, 0.26, WHITE, { x: -1.1, y: 3, turn: Math.PI / 2 });
  model.bar([-2, 3.4, 0], [-9, 4, 0], [0.85, 0.3], RED, 14);
  model.bar([-6.4, 3.8, 0], [-7, 3.85, 0], 0.56, WHITE, 14);
  model.slab(
    [
      [-9.6, 3.6],
      [-8.2, 3.8],
      [-9.2, 6.6],
      [-10.4, 6.6],
    ],
    0.3,
    WHITE,
  );
  model.ring(1, 0.1, DARK, { x: -9.2, y: 4.2, z: 0.4 });
  for (const roll of [0.4, 1.97]) model.box([2, 0.2, 0.1], DARK, { x: -9.2, y: 4.2, z: 0.4, roll });
  for (const z of [-1.7, 1.7]) {
    model.bar([-2.6, 0.2, z], [2.8, 0.2, z], 0.17, STEEL, 8);
    model.bar([2.8, 0.2, z], [3.6, 0.7, z], 0.17, STEEL, 8);
    for (const x of [-1.4, 1.4]) model.bar([x, 0.2, z], [x * 0.8, 1.6, z * 0.6], 0.14, STEEL, 6);
  }
  model.cylinder([0.6, 0.3], 1, DARK, { y: 4.9 }, 12);
  for (let blade = 0; blade < 4; blade++)
    model.at({ y: 5.9, turn: 0.5 + (blade * Math.PI) / 2 }, () =>
      model.box([8.4, 0.12, 0.6], DARK, { x: 4.3 }),
    );
  model.cylinder(0.5, 0.4, RED, { y: 5.8 }, 12);
  model.ball(0.3, LAMP, { x: 2.6, y: 1.3 }, 1);
  model.ball(0.28, material('#ff3a2a', { glow: '#ff2a1a', strength: 3.2 }), { x: -9.8, y: 6.9 }, 1);
}
