/*
 * Lays a bent sausage between two bun halves on a cart kiosk and runs mustard along it. One curve
 * function yields the centre line for both sausage and mustard, so they bend together.
 */
import { cartKiosk } from '../../kit/kiosk.ts';
import { material } from '../../kit/material.ts';
import type { Model, Point } from '../../kit/model.ts';
import { towardsTheViewer } from '../../kit/neon.ts';
import { tube } from '../../kit/tube.ts';

const BUN = material('#e8a951', { gloss: 0.2 });
const SAUSAGE = material('#c9442a', { gloss: 0.6 });
const MUSTARD = material('#ffd21f', { gloss: 0.5, glow: '#ffc81e', strength: 0.25 });

/** A huge hot dog with mustard. */
export default function hotDogStand(model: Model): void {
  cartKiosk(model, material('#f4b52e'), '#d8362a', () =>
    towardsTheViewer(model, 1.6, () => {
      model.at({ tilt: 0.5 }, () => {
        for (const z of [-1, 1.05]) model.cushion([8, 2.3, 1.9], BUN, { y: -1.2, z }, 0.95);
        // Takes -1 to 1 from end to end and lifts the ends by 0.5.
        const curve = (part: number): Point => [part * 4.7, 0.75 + 0.5 * part * part, 0];
        tube(model, [-1, -0.5, 0, 0.5, 1].map(curve), 1, SAUSAGE);
        // Round off the open tube; 1.25 is the curve's height at both ends and must follow it.
        for (const end of [-1, 1]) model.ball(1, SAUSAGE, { x: end * 4.7, y: 1.25 });
        const line = Array.from({ length: 15 }, (_, step): Point => {
          // Steps 0, 7 and 14 map to -1, 0 and 1. The last gives x 4.04 and y 2.17, close to the
          // sausage's upper surface.
          const [x, y] = curve(step / 7 - 1);
          return [x * 0.86, y + 0.92, step % 2 ? 0.5 : -0.4];
        });
        tube(model, line, 0.24, MUSTARD);
      });
    }),
  );
}
