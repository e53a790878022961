/*
 * Builds a stand with two lit openings, a striped awning and a large glowing sign, then sets
 * parasols and lights around it. The part number picks both the accent colour and the sign.
 */
import type { View } from '../../catalogue.ts';
import { cycle } from '../../kit/lists.ts';
import { DARK, material, WHITE } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { parasol } from '../../kit/street.ts';
import { gas, NIGHT_WALL } from './night.ts';

const COLORS = ['#ff4fb8', '#2fe0ff', '#ffb02e'];

/** A snack bar for noodles, ice cream or drinks, as the sign on its roof shows. */
export default function neonStand(model: Model, { part }: View): void {
  const kind = Number(part);
  const color = cycle(COLORS, kind);
  model.lot = 8;
  model.box([9, 4.4, 6], NIGHT_WALL);
  // This panel and the next lie on the faces of the 9 by 6 box, at z = 3 and x = 4.5, half
  // embedded so that they stand out by 0.1.
  model.box([7.4, 2, 0.2], material('#ffe2a8', { glow: '#ffb860', strength: 1.6 }), { y: 1.9, z: 3 });
  model.box([0.2, 2, 4.2], material('#ffe2a8', { glow: '#ffb860', strength: 1.6 }), { x: 4.5, y: 1.9 });
  // Eight stripes of 1.24 lie edge to edge, with centres from -4.34 to 4.34. Together they span
  // 9.92, a little more than the box.
  for (let stripe = 0; stripe < 8; stripe++)
    model.box([1.24, 0.2, 2.6], stripe % 2 ? WHITE : gas(color, 0.9), {
      x: stripe * 1.24 - 4.34,
      y: 4.2,
      z: 4.1,
      tilt: 0.3,
    });
  // The eighth of a full turn points the sign between the two sides with openings, so it can be
  // read from both.
  model.at({ y: 4.4, turn: Math.PI / 4 }, () => {
    // The colour wraps around for higher part numbers but the sign does not: anything other than 0
    // or 1 gets the last one.
    if (kind === 0) {
      model.cylinder([1.6, 2.9], 2.4, gas('#ff4fb8', 1.6), { y: 0.8 }, 24);
      for (const x of [-1, 0, 1]) model.ring(0.8, 0.2, gas('#ffe08a', 1.8), { x, y: 3.3, tilt: 1.2 });
      for (const x of [0.4, 1.1]) model.bar([x, 3, 0], [x + 2.4, 6.6, 0], 0.14, gas('#ffb860', 1.6), 6);
    } else if (kind === 1) {
      model.cylinder([0.1, 1.7], 4, gas('#ffb860', 1.3), { y: 0.6 }, 20);
      for (const [x, y, scoop] of [
        [-0.8, 5, '#ff8ad0'],
        [0.8, 5, '#8af0ff'],
        [0, 6.3, '#fff0c8'],
      ] as const)
        model.ball(1.3, gas(scoop, 1.3), { x, y }, 2);
    } else {
      model.cylinder([1.3, 1.8], 4.4, gas('#ffa02e', 1.2), { y: 0.8 }, 20);
      model.bar([0.3, 4.6, 0], [1.4, 7.4, 0], 0.2, gas('#ff4fb8'), 8);
      model.ring(1, 0.26, gas('#d8ff5f'), { x: -1.8, y: 5.2 });
    }
  });
  for (const x of [-3, 2.6]) parasol(model, color, { x, z: 9, scale: 1.6 });
  model.box([1, 1, 1], DARK, { x: 5.6, z: 1.6 });
  model.light(13, { y: 4, z: 8 }, '#ffb870', 1.5);
  model.light(9, { y: 8, z: 4 }, color, 1.2);
}
