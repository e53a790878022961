import type { View } from '../../catalogue.ts';
import { material, shaded, WOOD } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { LEAF, patch } from './field.ts';

const HEIGHTS = [0.6, 1.7, 2.9, 3.3];
const RED = material('#ef3a26', { gloss: 0.5 });
const GREEN = material('#a8d04a', { gloss: 0.4 });

/** Bushes on sticks, with red fruit in the last stage. */
export default function tomatoes(model: Model, { part }: View): void {
  const stage = Number(part);
  const height = HEIGHTS[stage - 1] ?? 1;
  patch(model, [8, 11], 3.4, (place) => {
    model.at(place, () => {
      if (stage > 1) model.bar([0, 0, 0], [0, 3.9, 0], 0.1, WOOD, 5);
      const leaves = 4 + stage * 7;
      for (let leaf = 0; leaf < leaves; leaf++) {
        const [angle, y] = [leaf * 2.4, ((leaf + 1) / leaves) * height];
        const reach = 0.35 + 0.14 * stage * (1.2 - y / height);
        const [x, z] = [reach * Math.cos(angle), reach * Math.sin(angle)];
        model.ball(
          0.24 + stage * 0.05,
          shaded(LEAF, 0.75 + 0.5 * model.random()),
          { x, y, z, scale: [1, 0.7, 1] },
          0,
        );
        if (stage < 3 || leaf % 3) continue;
        const fruit = stage === 4 ? RED : GREEN;
        model.ball(stage === 4 ? 0.3 : 0.2, fruit, { x: x * 1.7, y: y - 0.1, z: z * 1.7 }, 1);
      }
    });
  });
}
