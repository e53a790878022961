/*
 * Draws a field of lettuces whose size and number of leaf rings both follow the growth stage, with
 * a closed heart at stage 4.
 */
import type { View } from '../../catalogue.ts';
import { material, shaded } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { patch } from './field.ts';

const OUTER = material('#5fb53c', { pattern: 'leaf' });
const HEART = material('#c6ec86', { pattern: 'leaf' });

/** Leaves that gradually close to a head. */
export default function lettuce(model: Model, { part }: View): void {
  const stage = Number(part);
  const size = 0.24 + stage * 0.24;
  patch(model, [9, 11], 2.7, (place) => {
    model.at(place, () => {
      // Each further ring has one leaf fewer, sits closer in and higher, and leans more. At stage
      // 4 the reach falls from 1.26 to about 0.25.
      for (let ring = 0; ring < stage; ring++) {
        const leaves = 8 - ring;
        const reach = size * (1.05 - ring * 0.28);
        for (let leaf = 0; leaf < leaves; leaf++) {
          const turn = (leaf / leaves) * 2 * Math.PI + ring * 0.5;
          // Only the third and fourth rings use the pale colour, so it first appears at stage 3.
          const green = shaded(ring > 1 ? HEART : OUTER, 0.85 + 0.12 * ring + 0.3 * model.random());
          const at = { x: reach, y: size * (0.35 + ring * 0.34), roll: 0.5 + ring * 0.3 };
          model.at({ turn }, () => model.ball(size * 0.62, green, { ...at, scale: [1, 0.3, 0.95] }, 1));
        }
      }
      if (stage === 4) model.ball(size * 0.62, HEART, { y: size * 1.1 }, 2);
    });
  });
}
