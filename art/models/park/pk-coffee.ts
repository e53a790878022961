/*
 * Assembles a cup on a saucer above a kiosk, with a coloured band, coffee, a handle and three
 * wisps of steam. The parts are sized to overlap the wall of the revolved cup, so a new cup
 * profile means checking the radii of the others.
 */
import { kiosk } from '../../kit/kiosk.ts';
import { material, WHITE } from '../../kit/material.ts';
import type { Model, Point } from '../../kit/model.ts';
import { towardsTheViewer } from '../../kit/neon.ts';
import { tube } from '../../kit/tube.ts';

const CHINA = material('#fdf6e6', { gloss: 0.5, glow: '#ffd28a', strength: 0.12 });
const STEAM = material('#ffffff', { glow: '#ffe2b0', strength: 0.4 });

/** A huge steaming cup. */
export default function coffeeStall(model: Model): void {
  kiosk(model, material('#6f4630'), '#8a5a3c', () =>
    towardsTheViewer(model, 0, () => {
      model.cylinder([2, 3.7], 0.5, CHINA, {}, 40);
      // Pairs are radius and height: up the outside, over the rim, then down inside to the level
      // of the coffee.
      model.revolve(
        [
          [1.3, 0.4],
          [2.3, 1.3],
          [2.75, 2.6],
          [2.85, 3.9],
          [2.6, 3.9],
          [2.5, 3.5],
        ],
        CHINA,
      );
      // At 2.8 it stands just proud of the wall, which is 2.75 wide there.
      model.cylinder(2.8, 0.5, material('#c8553d'), { y: 2.2 }, 40);
      model.cylinder(2.6, 0.1, material('#6b3d20', { gloss: 0.6 }), { y: 3.5 }, 32);
      for (const x of [-0.5, 0.5]) model.cylinder(0.72, 0.06, WHITE, { x, y: 3.6, z: -0.2 }, 20);
      // Three segments make a wedge that completes a heart with the two discs.
      model.cylinder([0.1, 1], 0.06, WHITE, { y: 3.6, z: 0.5 }, 3);
      model.ring(1.05, 0.32, CHINA, { x: 3.3, y: 2.5 });
      for (const x of [-1, 0, 1]) {
        // Adding x shifts the phase, so the wisps do not bend in step.
        const wisp = [0, 1, 2, 3, 4].map(
          (step): Point => [x + 0.35 * Math.sin(step * 1.7 + x), 4.3 + step * 0.8, -0.6],
        );
        tube(model, wisp, 0.2, STEAM);
      }
    }),
  );
}
