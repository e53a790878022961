/*
 * Draws a field of pumpkin plants whose leaves grow in number, size and spread with the stage. A
 * blossom appears at stage 2, a small greenish fruit at stage 3 and a large orange one at stage 4.
 */
import type { View } from '../../catalogue.ts';
import { material, shaded } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { LEAF, patch } from './field.ts';

/** Broad leaves on the ground, with growing pumpkins. */
export default function pumpkins(model: Model, { part }: View): void {
  const stage = Number(part);
  patch(model, [8, 11], 3.7, (place) => {
    const leaves = 3 + stage * 3;
    model.at(place, () => {
      for (let leaf = 0; leaf < leaves; leaf++) {
        // The remainder staggers the leaves over three distances, at stage 4 these are 1, 1.1 and
        // 1.2.
        const [angle, reach] = [leaf * 2.4, 0.25 * stage + 0.1 * (leaf % 3)];
        const at = { x: reach * Math.cos(angle), y: 0.25 + 0.14 * stage, z: reach * Math.sin(angle) };
        model.ball(
          0.22 + 0.1 * stage,
          shaded(LEAF, 0.7 + 0.5 * model.random()),
          { ...at, turn: leaf, scale: [1, 0.5, 1] },
          0,
        );
      }
      if (stage === 2) model.ball(0.22, material('#ffc928'), { x: 0.4, y: 0.85 }, 0);
      if (stage === 3) drawPumpkin(model, 0.6, '#c9b83c', { x: 0.4, z: 0.4 });
      if (stage === 4) drawPumpkin(model, 1.05, '#ff8a1e', { x: 0.3, z: 0.3 });
    });
  });
}

function drawPumpkin(model: Model, radius: number, color: string, place: Placement): void {
  const [ribs, skin] = [9, material(color, { gloss: 0.25 })];
  model.at(place, () => {
    // Each rib is a thin ball turned to face outwards. The ribs overlap in the middle and leave
    // grooves between them outside.
    for (let rib = 0; rib < ribs; rib++) {
      const angle = (rib / ribs) * 2 * Math.PI;
      const at = {
        x: radius * 0.45 * Math.cos(angle),
        y: radius * 0.72,
        z: radius * 0.45 * Math.sin(angle),
        turn: -angle,
      };
      model.ball(radius * 0.62, shaded(skin, rib % 2 ? 0.92 : 1.06), { ...at, scale: [1, 1.15, 0.62] }, 2);
    }
    // Starts in the hollow where the ribs meet, below their tops at about 1.43 times the radius.
    model.bar([0, radius * 1.2, 0], [radius * 0.2, radius * 1.75, 0], 0.13, material('#6f8f3a'), 5);
  });
}
