/*
 * Draws a slightly leaning post with three arrow boards, each turned its own way, and flowers at
 * its foot.
 */
import { atPersonScale } from '../../kit/farm.ts';
import { flowerBed } from '../../kit/garden.ts';
import { material, shaded, WOOD } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

/**
 * Heights are 0.45 apart for boards 0.38 high, so they never touch. Turns are in radians.
 */
const BOARDS = [
  { color: '#e0503a', y: 2.15, turn: 0.45 },
  { color: '#f2c14a', y: 1.7, turn: 3.9 },
  { color: '#3fa08a', y: 1.25, turn: 1.05 },
] as const;

/** Three painted arrows on a crooked post. */
export default function signpost(model: Model): void {
  atPersonScale(model, 3.2, () => {
    model.bar([0, 0, 0], [0.06, 2.7, 0], 0.09, WOOD, 7);
    for (const { color, y, turn } of BOARDS) {
      model.at({ y, turn }, () => {
        model.slab(
          [
            [-0.35, 0],
            [0.9, 0],
            [1.2, 0.19],
            [0.9, 0.38],
            [-0.35, 0.38],
            [-0.2, 0.19],
          ],
          0.09,
          material(color),
        );
        // The board is 0.09 thick, so a stripe at 0.055 lies on each face and shows from both
        // sides.
        for (const z of [-0.055, 0.055])
          model.box([0.8, 0.06, 0.02], shaded(material(color), 1.7), { x: 0.3, y: 0.16, z });
      });
    }
    model.at({ scale: 0.4 }, () => flowerBed(model, [2, 1.8], {}, 18));
  });
}
