import { inRoom } from '../../kit/furnish.ts';
import { GOLD, material, painted, shaded, WOOD } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

const PAINT = painted(material('#3f6f8c'));

/** A painted wardrobe with tulips on its doors. */
export default function paintedWardrobe(model: Model): void {
  inRoom(model, () => {
    for (const x of [-0.2, 0.2]) for (const z of [-0.55, 0.55]) model.ball(0.07, WOOD, { x, y: 0.06, z }, 1);
    model.box([0.56, 1.8, 1.3], PAINT, { y: 0.1 });
    model.box([0.66, 0.09, 1.42], shaded(PAINT, 1.4), { y: 1.9 });
    model.slab(
      [
        [-0.66, 0],
        [0.66, 0],
        [0.4, 0.16],
        [0, 0.26],
        [-0.4, 0.16],
      ],
      0.12,
      shaded(PAINT, 1.4),
      { x: 0.2, y: 1.98, turn: Math.PI / 2 },
    );
    for (const z of [-0.32, 0.32]) {
      model.cushion([0.04, 1.62, 0.6], shaded(PAINT, 1.2), { x: 0.28, y: 0.2, z }, 0.01);
      model.cushion([0.03, 0.98, 0.44], material('#f2e4c4'), { x: 0.3, y: 0.72, z }, 0.01);
      model.ball(0.03, GOLD, { x: 0.33, y: 0.92, z: z * 0.16 }, 1);
      for (const [lean, height] of [
        [-0.1, 0.5],
        [0, 0.68],
        [0.1, 0.5],
      ] as const) {
        model.bar([0.325, 0.8, z], [0.325, 0.8 + height, z + lean], 0.014, material('#4f8a3c'), 5);
        model.ball(
          0.07,
          material(lean ? '#f2b634' : '#d8433a'),
          { x: 0.32, y: 0.84 + height, z: z + lean, scale: [0.4, 1.3, 1] },
          1,
        );
      }
    }
  });
}
