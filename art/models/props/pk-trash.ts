/*
 * Turns a profile of radius and height pairs into the frog's body on a steel foot, then adds the
 * face in a group turned by 45 degrees.
 */
import { material, STEEL, shaded } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

/** A bin in the form of a frog with an open mouth. */
export default function litterBin(model: Model): void {
  const green = material('#5fb83f', { gloss: 0.35 });
  model.lot = 3;
  model.cylinder([1.9, 1.8], 0.3, STEEL, {}, 24);
  model.revolve(
    [
      [1.6, 0.3],
      [2.1, 1.4],
      [2, 2.8],
      [1.5, 3.5],
      [0.01, 3.7],
    ],
    green,
    {},
    32,
  );
  model.at({ turn: Math.PI / 4 }, () => {
    model.cushion([2.7, 0.9, 1], material('#2a1f24'), { y: 2, z: 1.5 }, 0.4);
    model.cushion([3, 0.3, 1.2], shaded(green, 1.3), { y: 1.75, z: 1.5 }, 0.14);
    for (const x of [-0.85, 0.85]) {
      model.ball(0.68, green, { x, y: 3.8, z: 0.6 });
      model.ball(0.48, material('#fffbe8', { glow: '#fff0b0', strength: 0.4 }), { x, y: 3.95, z: 1 });
      // Pupils reach z 1.64 and the eyeballs 1.48, so the dark part stays visible in front.
      model.ball(0.24, material('#1f1a20'), { x, y: 3.95, z: 1.4 }, 1);
    }
  });
}
