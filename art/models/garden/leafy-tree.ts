import { BARK, material } from '../../kit/material.ts';
import type { Model, Point } from '../../kit/model.ts';
import { crown, ROUND_CROWN } from '../../kit/trees.ts';

/** A tree for close-ups. It has roots and branches, and more and finer leaves than those on the map. */
export function leafyTree(model: Model, scale: Point, color: string): void {
  model.at({ scale }, () => {
    model.cylinder([0.46, 0.3], 3.4, BARK, {}, 10);
    for (let root = 0; root < 5; root++) {
      const angle = root * 1.257 + 0.4;
      model.bar([0, 0.5, 0], [0.75 * Math.cos(angle), 0, 0.75 * Math.sin(angle)], [0.3, 0.1], BARK, 6);
    }
    for (const [x, z] of [
      [1, 0.8],
      [-0.9, 0.9],
      [0.2, -1.2],
    ] as const)
      model.bar([0, 2.3, 0], [x, 4.2, z], [0.22, 0.12], BARK, 6);
    crown(model, ROUND_CROWN, material(color, { pattern: 'leaf', size: 0.5 }), { leaf: 0.34, leaves: 56 });
  });
}
