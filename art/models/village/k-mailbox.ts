/*
 * Draws a round-topped letter box on a braced post, with a red flag and flowers at the foot.
 */
import { atPersonScale } from '../../kit/farm.ts';
import { flowerBed } from '../../kit/garden.ts';
import { material, shaded, WHITE, WOOD } from '../../kit/material.ts';
import type { FlatPoint, Model } from '../../kit/model.ts';

const BLUE = material('#3a7fd0', { gloss: 0.4 });

export default function mailbox(model: Model): void {
  // Nine points run from the right side over the top at 0.64 to the left side, so two bottom
  // corners put before them close the outline.
  const arch = Array.from({ length: 9 }, (_, step): FlatPoint => {
    const angle = (step / 8) * Math.PI;
    return [0.32 * Math.cos(angle), 0.32 + 0.32 * Math.sin(angle)];
  });
  atPersonScale(model, 2.6, () => {
    model.box([0.16, 1.2, 0.16], WOOD);
    model.bar([0, 0.7, 0], [0, 1.15, 0.4], 0.05, WOOD, 5);
    model.at({ y: 1.2 }, () => {
      model.slab([[-0.32, 0], [0.32, 0], ...arch], 1.1, BLUE);
      // A rim with slightly wider and lower bottom corners, half a thickness in front of the
      // body's end at 0.55.
      model.slab([[-0.34, -0.02], [0.34, -0.02], ...arch], 0.06, shaded(BLUE, 1.4), { z: 0.56 });
      model.box([0.34, 0.24, 0.04], WHITE, { y: 0.2, z: 0.6 });
      model.bar([0.36, 0.3, 0.1], [0.36, 0.86, 0.1], 0.035, material('#f0402f'), 5);
      model.box([0.05, 0.2, 0.32], material('#f0402f'), { x: 0.36, y: 0.72, z: 0.24 });
    });
    model.at({ scale: 0.45 }, () => flowerBed(model, [2, 1.8], {}, 20));
  });
}
