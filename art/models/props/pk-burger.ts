/*
 * Hands the kiosk a callback that stacks a burger from the lower bun upwards.
 */
import { kiosk } from '../../kit/kiosk.ts';
import { material } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

const BUN = material('#e8a44a', { gloss: 0.2 });

/** With a huge burger on its roof. */
export default function burgerStall(model: Model): void {
  kiosk(model, material('#e0503a'), '#e0402f', () => {
    model.cylinder([2.6, 2.9], 0.9, BUN, {}, 32);
    model.cylinder(3, 0.8, material('#7a3f24'), { y: 0.9 }, 32);
    model.box([4.6, 0.2, 4.6], material('#ffd03a'), { y: 1.7, turn: 0.5 });
    // Eighteen leaves sit 20 degrees apart, close to the patty's edge.
    for (let leaf = 0; leaf < 18; leaf++) {
      const angle = (leaf / 18) * 2 * Math.PI;
      model.ball(
        0.6,
        material('#6fc03a'),
        { x: 2.7 * Math.cos(angle), y: 2.1, z: 2.7 * Math.sin(angle), scale: [1, 0.4, 1] },
        1,
      );
    }
    model.cylinder(2.7, 0.4, material('#e2402f'), { y: 2.1 }, 32);
    model.ball(2.9, BUN, { y: 2.5, scale: [1, 0.7, 1] });
    for (let seed = 0; seed < 26; seed++) {
      const [angle, reach] = [seed * 2.4, 0.5 + (seed / 26) * 1.9];
      // Solves the flattened ball for its surface height, so seeds lie on the bun: reach 0.5 gives
      // about 4.5. Reach must stay below 2.9 or the root fails.
      const y = 2.5 + 0.7 * Math.sqrt(2.9 ** 2 - reach ** 2);
      model.ball(0.16, material('#fff0cf'), { x: reach * Math.cos(angle), y, z: reach * Math.sin(angle) }, 0);
    }
  });
}
