import { inRoom } from '../../kit/furnish.ts';
import { inTurn } from '../../kit/lists.ts';
import { GOLD, material, WHITE, WOOD } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

const COLORS = ['#e2503f', '#3f9a5a', '#f2b634', '#8a5fd0', '#4fb0d0'];

/** A counter with a lit shelf of bottles behind it and two stools in front. */
export default function bar(model: Model): void {
  inRoom(model, () => {
    model.box([0.2, 1.5, 1.6], material('#4a2f24'), { x: -0.5 });
    for (const y of [0.85, 1.2]) {
      model.box([0.2, 0.03, 1.5], material('#ffe2a8', { glow: '#ffb84e', strength: 2 }), { x: -0.34, y });
      for (let bottle = 0; bottle < 11; bottle++) {
        const place = { x: -0.34, y: y + 0.03, z: (bottle - 5) * 0.135 };
        const glass = material(inTurn(COLORS, bottle + (y > 1 ? 2 : 0)), { gloss: 0.8 });
        model.cylinder(0.035, 0.15, glass, place, 8);
        model.cylinder(0.013, 0.24, glass, place, 6);
      }
    }
    model.box([0.34, 0.92, 1.6], WOOD, { x: 0.08 });
    model.box([0.46, 0.06, 1.7], material('#2f2a30', { gloss: 0.8 }), { x: 0.1, y: 0.92 });
    model.bar([0.3, 0.2, -0.8], [0.3, 0.2, 0.8], 0.02, GOLD);
    for (const z of [-0.42, 0.42]) {
      model.cylinder(0.025, 0.62, GOLD, { x: 0.52, z }, 8);
      model.cylinder(0.14, 0.03, GOLD, { x: 0.52, z }, 16);
      model.cylinder(0.15, 0.08, material('#c9403a'), { x: 0.52, y: 0.62, z }, 20);
    }
    model.cylinder([0.03, 0.06], 0.14, WHITE, { x: 0.14, y: 0.98, z: 0.3 }, 10);
    model.light(9, { x: -0.1, y: 1.2 }, '#ffb85a', 1);
  });
}
