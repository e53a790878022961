import { inRoom } from '../../kit/furnish.ts';
import { material, WHITE, WOOD } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

const FOAM = material('#f6fdff', { glow: '#9fe8ff', strength: 0.4 });

/** A hot tub with foam, and two glasses on its edge. */
export default function jacuzzi(model: Model): void {
  inRoom(model, () => {
    model.box([1.66, 0.5, 1.66], WOOD);
    model.cushion([1.7, 0.1, 1.7], WHITE, { y: 0.46 }, 0.04);
    model.cylinder(
      0.7,
      0.02,
      material('#4fd0ee', { pattern: 'water', gloss: 0.6, glow: '#35c8f0', strength: 0.8 }),
      { y: 0.55 },
      40,
    );
    model.ring(0.7, 0.05, WHITE, { y: 0.55, tilt: Math.PI / 2 });
    for (let bubble = 0; bubble < 46; bubble++) {
      const [angle, reach] = [bubble * 2.4, 0.62 * Math.sqrt(model.random())];
      model.ball(
        0.03 + 0.05 * model.random(),
        FOAM,
        { x: reach * Math.cos(angle), y: 0.58, z: reach * Math.sin(angle) },
        1,
      );
    }
    for (const z of [0.55, 0.68])
      model.cylinder([0.015, 0.035], 0.13, material('#ffd98a', { gloss: 0.8 }), { x: 0.74, y: 0.56, z }, 8);
    model.box([0.36, 0.12, 0.6], WOOD, { x: 0.98 });
    model.cushion([0.3, 0.07, 0.24], material('#ff8a7a'), { x: -0.7, y: 0.56, z: -0.66 }, 0.03);
    model.light(9, { y: 0.9 }, '#58d8ff', 0.9);
  });
}
