import type { View } from '../../catalogue.ts';
import { material, shaded } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { patch } from './field.ts';

const STAGES = [
  { height: 0.8, color: '#7cc84a' },
  { height: 1.9, color: '#6fb83f' },
  { height: 2.9, color: '#b8c048' },
  { height: 3.3, color: '#f0bf42' },
];

/** Green at first, golden with heavy ears in the last stage. */
export default function wheat(model: Model, { part }: View): void {
  const stage = Number(part);
  const { height, color } = STAGES[stage - 1] ?? { height: 1, color: '#7cc84a' };
  const straw = material(color);
  patch(model, [10, 13.6], 1.35, (place) => {
    for (let stalk = 0; stalk < 4; stalk++) {
      model.at({ ...place, turn: stalk * 1.57 + model.random() }, () => {
        const [lean, top] = [0.25 + 0.3 * model.random(), height * (0.85 + 0.3 * model.random())];
        const paint = shaded(straw, 0.8 + 0.45 * model.random());
        model.bar([0.1, 0, 0], [lean, top, 0], [0.08, 0.05], paint, 4);
        if (stage < 3) return;
        model.ball(
          0.16,
          shaded(paint, 1.15),
          { x: lean + 0.06, y: top, roll: -0.3, scale: [0.8, 2.3, 0.8] },
          1,
        );
      });
    }
  });
}
