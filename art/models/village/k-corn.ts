/*
 * Draws one growth stage of a corn patch, with patch choosing the places and blade making the
 * leaves. The stage sets the height, the number of leaves and which of husks, cobs and tassels
 * appear.
 */
import type { View } from '../../catalogue.ts';
import { material } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { blade, LEAF, patch } from './field.ts';

/**
 * Indexed by stage - 1; a stage outside 1 to 4 falls back to a height of 1.
 */
const HEIGHTS = [0.7, 2.4, 4.4, 5.4];
const YELLOW = material('#ffce2e', { gloss: 0.2 });
const HUSK = material('#a8cf5a');
const TASSEL = material('#e8c06a');

/** Tall plants with yellow cobs. */
export default function corn(model: Model, { part }: View): void {
  const stage = Number(part);
  patch(model, [9, 11], 2.8, (place) => {
    const height = (HEIGHTS[stage - 1] ?? 1) * (0.9 + 0.2 * model.random());
    model.at(place, () => {
      model.bar([0, 0, 0], [0, height, 0], [0.13, 0.07], LEAF, 5);
      for (let leaf = 0; leaf < 2 + stage * 2; leaf++) {
        const y = (leaf / (2 + stage * 2)) * height * 0.85;
        blade(model, 0.5 + stage * 0.33, 0.2 + stage * 0.06, { y, turn: leaf * 2.6, roll: 0.35 });
      }
      // This leaves only the current plant's callback, so the other plants are still drawn.
      if (stage < 3) return;
      for (const turn of [0.5, 3.6]) {
        // The turn also picks the height: 0.5 gives 0.58 of the stalk, 3.6 gives 0.42.
        model.at({ y: height * (turn > 1 ? 0.42 : 0.58), turn }, () => {
          model.ball(0.22, HUSK, { x: 0.25, roll: -0.35, scale: [1, 2, 1] }, 1);
          if (stage === 4) model.ball(0.25, YELLOW, { x: 0.38, y: 0.34, roll: -0.35, scale: [1, 2, 1] }, 2);
        });
      }
      for (const turn of [0, 2.1, 4.2])
        model.at({ y: height, turn }, () => model.bar([0, 0, 0], [0.3, 0.7, 0], [0.07, 0.04], TASSEL, 4));
    });
  });
}
