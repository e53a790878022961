import { inRoom } from '../../kit/furnish.ts';
import { cycle } from '../../kit/lists.ts';
import { BLACK, DARK, material, painted } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

const NEON = ['#ff4fd0', '#4fd0ff', '#8a6fff'];

/** Three screens, an illuminated tower, and a racing chair. */
export default function gamingDesk(model: Model): void {
  inRoom(model, () => {
    model.box([0.5, 0.05, 0.84], BLACK, { x: -0.12, y: 0.7 });
    for (const z of [-0.38, 0.38]) model.box([0.44, 0.7, 0.05], DARK, { x: -0.12, z });
    model.box([0.52, 0.02, 0.86], painted(material('#ff4fd0', { glow: '#ff3fc8', strength: 2 })), {
      x: -0.12,
      y: 0.69,
    });
    for (const [z, turn] of [
      [-0.3, 0.5],
      [0, 0],
      [0.3, -0.5],
    ] as const) {
      model.at({ x: z ? -0.16 : -0.24, y: 0.84, z, turn }, () => {
        model.box([0.03, 0.28, 0.32], BLACK);
        model.box(
          [0.01, 0.24, 0.28],
          material(z ? '#4f7fe0' : '#7fe0c8', { glow: z ? '#4f8fff' : '#6fffd8', strength: 1.5 }),
          { x: 0.02, y: 0.02 },
        );
      });
    }
    model.box([0.36, 0.44, 0.17], BLACK, { x: -0.12, y: 0.02, z: 0.24 });
    for (const [index, y] of [0.08, 0.2, 0.32].entries()) {
      model.at({ x: 0.07, y: y + 0.03, z: 0.24, turn: Math.PI / 2 }, () =>
        model.ring(0.045, 0.012, material(cycle(NEON, index), { glow: cycle(NEON, index), strength: 2.4 })),
      );
    }
    model.box([0.12, 0.015, 0.34], material('#8a6fff', { glow: '#8a6fff', strength: 1.4 }), {
      x: 0.02,
      y: 0.75,
    });
    model.cylinder([0.2, 0.03], 0.1, DARK, { x: 0.38 }, 5);
    model.cylinder(0.025, 0.34, DARK, { x: 0.38 }, 8);
    model.cushion([0.36, 0.1, 0.38], material('#d8342f'), { x: 0.37, y: 0.34 }, 0.04);
    model.cushion([0.1, 0.62, 0.36], BLACK, { x: 0.55, y: 0.4, roll: -0.14 }, 0.04);
    model.cushion([0.04, 0.5, 0.12], material('#d8342f'), { x: 0.5, y: 0.46, roll: -0.14 }, 0.015);
    model.light(7, { x: 0.2, y: 0.9 }, '#c060ff', 0.9);
  });
}
