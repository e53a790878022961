import type { View } from '../../catalogue.ts';
import { rider } from '../../kit/funfair.ts';
import { cycle } from '../../kit/lists.ts';
import { DARK, material, STEEL } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

const COLORS = ['#e8413c', '#2f86e0', '#ffc62e', '#35b06a', '#8a5be0', '#ff8a2f'];

/** Two skiers on a bench. The origin is on the cable. */
export default function liftChair(model: Model, { part }: View): void {
  const color = Number(part);
  const paint = material(cycle(COLORS, color), { gloss: 0.4, glow: cycle(COLORS, color), strength: 0.25 });
  model.lot = 0;
  model.box([0.8, 0.5, 0.5], DARK, { y: -0.3 });
  model.bar([0, 0, 0], [-0.9, -2.4, 0], 0.16, STEEL, 8);
  model.bar([-0.9, -2.4, -2], [-0.9, -2.4, 2], 0.17, STEEL, 8);
  for (const z of [-2, 2]) {
    model.bar([-0.9, -2.4, z], [-0.9, -6.6, z], 0.17, STEEL, 8);
    model.bar([-0.9, -5.4, z], [1, -5.4, z], 0.14, STEEL, 6);
  }
  model.cushion([1.9, 0.4, 4.2], paint, { x: 0, y: -7 }, 0.18);
  model.cushion([0.4, 2.3, 4.2], paint, { x: -0.9, y: -6.8 }, 0.18);
  for (const [seat, z] of [-1, 1].entries()) {
    rider(model, color * 2 + seat * 3, { x: 0, y: -6.6, z });
    for (const foot of [-0.4, 0.4]) {
      model.bar([0.7, -6.4, z + foot], [1.4, -8.1, z + foot], 0.24, DARK, 6);
      model.box([3.4, 0.12, 0.28], material(cycle(COLORS, color + seat + 2), { gloss: 0.5 }), {
        x: 1.6,
        y: -8.4,
        z: z + foot,
      });
    }
  }
  model.light(6, { x: 2.4, y: -3 }, '#ffe2b8', 1.1);
  model.bar([1.1, -5.3, -2], [1.1, -5.3, 2], 0.14, STEEL, 6);
}
