import { inRoom } from '../../kit/furnish.ts';
import { material, WHITE, WOOD } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

const SEAT = material('#4f9a8a');

/** A table laid for four, with flowers in the middle. */
export default function diningTable(model: Model): void {
  inRoom(model, () => {
    model.cylinder([0.34, 0.12], 0.1, WOOD, {}, 24);
    model.cylinder(0.08, 0.72, WOOD, {}, 12);
    model.cylinder([0.74, 0.78], 0.06, WOOD, { y: 0.72 }, 44);
    for (let guest = 0; guest < 4; guest++) {
      model.at({ turn: (guest * Math.PI) / 2 + Math.PI / 4 }, () => {
        model.cylinder(0.15, 0.012, WHITE, { y: 0.78, z: 0.5 }, 24);
        model.cylinder(0.09, 0.015, material('#9fd0e0'), { y: 0.79, z: 0.5 }, 20);
        model.cylinder(
          [0.02, 0.035],
          0.11,
          material('#cfeaf2', { gloss: 0.8 }),
          { x: 0.2, y: 0.78, z: 0.38 },
          8,
        );
        for (const x of [-0.15, 0.15])
          for (const z of [0.7, 0.98]) model.cylinder(0.022, 0.44, WOOD, { x, z }, 6);
        model.cushion([0.42, 0.07, 0.4], SEAT, { y: 0.43, z: 0.84 }, 0.03);
        model.cushion([0.42, 0.44, 0.06], SEAT, { y: 0.5, z: 1.05, tilt: 0.12 }, 0.03);
      });
    }
    model.cylinder([0.05, 0.07], 0.16, material('#2f6fa8', { gloss: 0.6 }), { y: 0.78 }, 14);
    for (let flower = 0; flower < 9; flower++) {
      const angle = flower * 2.4;
      const place = { x: 0.11 * Math.cos(angle), y: 1 + (flower % 3) * 0.05, z: 0.11 * Math.sin(angle) };
      model.ball(0.05, material(flower % 2 ? '#ff7aa0' : '#ffd34d'), place, 1);
    }
  });
}
