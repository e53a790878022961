import { inRoom } from '../../kit/furnish.ts';
import { BLACK, GOLD, material, painted, WHITE } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

const PAINT = painted(material('#4f7f72'));

/** A butcher block with a basket of apples, and pans above it. */
export default function kitchenIsland(model: Model): void {
  inRoom(model, () => {
    model.box([0.7, 0.86, 1.5], PAINT);
    model.box([0.82, 0.08, 1.66], material('#d9a566', { pattern: 'slab', size: 0.14 }), { y: 0.86 });
    for (const z of [-0.48, 0, 0.48]) {
      model.cushion([0.03, 0.68, 0.44], painted(material('#5f9484')), { x: 0.35, y: 0.1, z }, 0.01);
      model.box([0.03, 0.02, 0.16], GOLD, { x: 0.38, y: 0.7, z });
    }
    model.cylinder(
      [0.15, 0.2],
      0.12,
      material('#b8824a', { pattern: 'slab', size: 0.05 }),
      { y: 0.94, z: 0.4 },
      16,
    );
    for (let apple = 0; apple < 8; apple++) {
      const angle = apple * 0.9;
      const place = {
        x: 0.1 * Math.cos(angle),
        y: 1.08 + (apple % 2) * 0.05,
        z: 0.4 + 0.1 * Math.sin(angle),
      };
      model.ball(0.06, material(apple % 3 ? '#d8342f' : '#8fc03f', { gloss: 0.4 }), place, 1);
    }
    model.box([0.3, 0.025, 0.44], material('#f0d4a0'), { y: 0.94, z: -0.3, turn: 0.15 });
    model.cushion([0.12, 0.09, 0.26], material('#d8953f'), { y: 0.96, z: -0.3, turn: 0.4 }, 0.04);
    for (const z of [-0.7, 0.7]) model.bar([0, 0.94, z], [0, 1.75, z], 0.016, BLACK, 6);
    model.bar([0, 1.75, -0.72], [0, 1.75, 0.72], 0.022, BLACK, 6);
    for (const [z, radius] of [
      [-0.44, 0.12],
      [-0.12, 0.1],
      [0.16, 0.13],
      [0.46, 0.09],
    ] as const) {
      model.bar([0, 1.75, z], [0, 1.55, z], 0.01, BLACK, 5);
      model.at({ y: 1.55 - radius, z, roll: -Math.PI / 2 }, () =>
        model.cylinder(radius, 0.05, material('#c9783c', { gloss: 0.7 }), {}, 20),
      );
    }
    model.cylinder(0.06, 0.14, WHITE, { x: -0.2, y: 0.94, z: 0.05 }, 12);
  });
}
