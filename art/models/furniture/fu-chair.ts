import { inRoom } from '../../kit/furnish.ts';
import { material, WOOD } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

const SHELL = material('#3f86c0', { gloss: 0.3 });

/** A blue bent shell on wooden legs. */
export default function chair(model: Model): void {
  inRoom(model, () => {
    for (const x of [-0.17, 0.17])
      for (const z of [-0.17, 0.17])
        model.bar([x * 1.25, 0, z * 1.25], [x * 0.6, 0.44, z * 0.6], 0.022, WOOD);
    model.cushion([0.44, 0.06, 0.46], SHELL, { y: 0.43 }, 0.03);
    model.cushion([0.06, 0.46, 0.44], SHELL, { x: -0.22, y: 0.44, roll: 0.18 }, 0.03);
    model.cushion([0.38, 0.05, 0.4], material('#f2e6c8'), { x: 0.02, y: 0.48 }, 0.025);
  });
}
