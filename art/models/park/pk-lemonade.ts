/*
 * Shows a whole lemon with a cut half in front of it on a cart kiosk. Each fruit is composed
 * around its own origin and then placed, with the slice facing along z.
 */
import { ringOf } from '../../kit/glass.ts';
import { cartKiosk } from '../../kit/kiosk.ts';
import { material, WHITE } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { towardsTheViewer } from '../../kit/neon.ts';

const PEEL = material('#ffd91f', { gloss: 0.4, glow: '#ffc81e', strength: 0.15 });
const PULP = material('#fff08a', { gloss: 0.5, glow: '#ffe04a', strength: 0.2 });
const LEAF = material('#4fa83f');

/** A whole lemon and half of one. */
export default function lemonadeCart(model: Model): void {
  cartKiosk(model, material('#8fd04f'), '#ffd21f', () =>
    towardsTheViewer(model, 0, () => {
      drawLemon(model, { x: 1.7, y: 2.2, z: -1.3, roll: 0.35 });
      drawSlice(model, { x: -1.5, y: 2.4, z: 0.9, tilt: -0.2 });
    }),
  );
}

function drawLemon(model: Model, place: Placement): void {
  model.at(place, () => {
    model.ball(2.3, PEEL, { scale: [1.3, 1, 1] }, 3);
    // The body reaches 2.3 * 1.3 = 2.99 along x, so the tips at 3 sit half inside it.
    for (const side of [-1, 1]) model.ball(0.65, PEEL, { x: side * 3 }, 2);
    for (const roll of [0.5, 1.3])
      model.ball(0.9, LEAF, { x: 3.1, y: 0.9, roll, scale: [1.3, 0.45, 0.5] }, 1);
  });
}

function drawSlice(model: Model, place: Placement): void {
  // Tipped cylinders extend from z forwards by 0.3. The white disc therefore ends at 0.36, just in
  // front of the peel at 0.3.
  const disc = (radius: number, z: number, paint = PEEL) =>
    model.at({ z, tilt: Math.PI / 2 }, () => model.cylinder(radius, 0.3, paint, {}, 40));
  model.at(place, () => {
    disc(2.5, -0.3);
    disc(2.5, 0);
    disc(2.2, 0.06, WHITE);
    for (const [x, y, z] of ringOf(8, 1.25, 0)) {
      // The ring lies flat, so its z becomes height. Rolling by the same angle points the long
      // axis of a segment at the centre; it spans 0.37 to 2.13, inside the white disc of 2.2.
      const roll = Math.atan2(z, x);
      model.ball(0.8, PULP, { x, y: z, z: 0.32 + y, roll, scale: [1.1, 0.52, 0.2] }, 2);
    }
  });
}
