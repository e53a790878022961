/*
 * Draws one growth stage of a carrot patch. The shared patch helper chooses the places and calls
 * back for each plant, which adds its leaves with blade. With these sizes it makes 3 columns by 4
 * rows.
 */
import type { View } from '../../catalogue.ts';
import { material } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { blade, patch } from './field.ts';

const ORANGE = material('#ff8420', { gloss: 0.2 });

/** Feathery leaves. In the last stage, the tops of the carrots are visible. */
export default function carrots(model: Model, { part }: View): void {
  const stage = Number(part);
  const green = material(stage === 1 ? '#8ad04f' : '#4fa838', { pattern: 'leaf' });
  patch(model, [9, 11], 2.6, (place) => {
    // Leaves start at 0.9 in stage 4, just under the root's top at 0.95.
    const foot = stage === 4 ? 0.9 : 0;
    model.at(place, () => {
      if (stage === 4)
        model.revolve(
          [
            [0.5, 0],
            [0.56, 0.45],
            [0.4, 0.85],
            [0.01, 0.95],
          ],
          ORANGE,
          {},
          12,
        );
      const leaves = 3 + stage * 3;
      for (let leaf = 0; leaf < leaves; leaf++) {
        // The base length grows from 0.88 in stage 1 to 1.87 in stage 4.
        const length = (0.55 + 0.33 * stage) * (0.8 + 0.4 * model.random());
        const lift = leaf % 2 ? 0.6 : 0.1;
        blade(model, length, 0.22 + 0.07 * stage, { y: foot, turn: leaf * 2.4, roll: lift }, green);
      }
    });
  });
}
