import { inRoom } from '../../kit/furnish.ts';
import { material, painted, WHITE, WOOD } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

/** A lamp with a jug as its base, on a small round table. */
export default function tableLamp(model: Model): void {
  inRoom(model, () => {
    for (let leg = 0; leg < 3; leg++) {
      const angle = leg * 2.094;
      model.bar(
        [0.2 * Math.cos(angle), 0, 0.2 * Math.sin(angle)],
        [0.05 * Math.cos(angle), 0.5, 0.05 * Math.sin(angle)],
        0.022,
        WOOD,
      );
    }
    model.cylinder(0.26, 0.04, WOOD, { y: 0.5 }, 28);
    model.cylinder(0.2, 0.006, WHITE, { y: 0.54 }, 24);
    model.revolve(
      [
        [0.06, 0.54],
        [0.12, 0.62],
        [0.12, 0.74],
        [0.04, 0.86],
        [0.03, 0.95],
      ],
      material('#3f7f9c', { gloss: 0.6 }),
      {},
      24,
    );
    model.cylinder(
      [0.21, 0.12],
      0.24,
      painted(material('#fff0cc', { glow: '#ffc46a', strength: 2.4 })),
      { y: 0.94 },
      28,
    );
    model.light(10, { x: 0.2, y: 0.9, z: 0.2 }, '#ffc070', 1.4);
  });
}
