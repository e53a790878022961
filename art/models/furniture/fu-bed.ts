import { inRoom } from '../../kit/furnish.ts';
import { material, WHITE, WOOD } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

const COVER = material('#2fa0a8');

/** A wide bed with a turquoise cover and a padded headboard. */
export default function bed(model: Model): void {
  inRoom(model, () => {
    for (const x of [-0.85, 0.85])
      for (const z of [-0.7, 0.7]) model.cylinder(0.035, 0.14, WOOD, { x, z }, 8);
    model.cushion([1.95, 0.18, 1.62], material('#d8cbb8'), { y: 0.12 }, 0.05);
    model.cushion([1.9, 0.2, 1.56], WHITE, { y: 0.28 }, 0.08);
    model.cushion([1.25, 0.14, 1.66], COVER, { x: 0.36, y: 0.4 }, 0.06);
    model.cushion([0.26, 0.16, 1.67], material('#f2e6c8'), { x: -0.28, y: 0.41 }, 0.06);
    model.cushion([0.14, 1, 1.72], material('#c98a6a'), { x: -1, y: 0.1 }, 0.06);
    for (const z of [-0.4, 0.4]) {
      model.cushion([0.34, 0.16, 0.62], WHITE, { x: -0.7, y: 0.47, z, roll: 0.35 }, 0.07);
      model.cushion([0.2, 0.14, 0.4], material('#f2a83b'), { x: -0.5, y: 0.5, z, roll: 0.5 }, 0.06);
    }
  });
}
