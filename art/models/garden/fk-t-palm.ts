import { inGarden } from '../../kit/furnish.ts';
import { material } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { palmTree } from '../../kit/trees.ts';

const COCONUT = material('#6b4426', { gloss: 0.3 });

export default function coconutPalm(model: Model): void {
  inGarden(model, 1.5, () => {
    palmTree(model, { scale: 0.48, turn: 0.9 });
    for (let nut = 0; nut < 5; nut++) {
      const angle = nut * 1.257;
      const place = { x: 0.19 + 0.14 * Math.cos(angle), y: 2.4, z: -0.23 + 0.14 * Math.sin(angle) };
      model.ball(0.1, COCONUT, place, 2);
    }
  });
}
