/*
 * Draws three hives side by side, each built upwards from its legs at a local origin, with a
 * flower bed before them.
 */
import { atPersonScale } from '../../kit/farm.ts';
import { flowerBed } from '../../kit/garden.ts';
import { cycle } from '../../kit/lists.ts';
import { DARK, material, shaded, WHITE, WOOD } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

const PAINTS = ['#f2c23c', '#7fb8d8', '#f4efe4'];

/** Three painted boxes on legs, with flowers in front. */
export default function hives(model: Model): void {
  atPersonScale(model, 7.9, () => {
    // The outer two turn by 0.12 in opposite directions, and the middle one stands 0.2 forward.
    for (const [index, x] of [-1.5, 0, 1.5].entries())
      model.at({ x, z: 0.2 * (index % 2), turn: 0.12 * (index - 1) }, () => {
        for (const foot of [-0.34, 0.34])
          for (const z of [-0.3, 0.3]) model.box([0.1, 0.3, 0.1], WOOD, { x: foot, z });
        // Storeys are 0.34 high but 0.36 apart, which leaves a thin gap. Index plus storey runs up
        // to 4, past the three paints, hence cycle.
        for (let storey = 0; storey < 3; storey++)
          model.box([0.92, 0.34, 0.82], shaded(material(cycle(PAINTS, index + storey)), 1), {
            y: 0.28 + 0.36 * storey,
          });
        model.box([1.1, 0.12, 1], shaded(WOOD, 0.8), { y: 1.36 });
        model.box([0.6, 0.08, 0.06], DARK, { y: 0.34, z: 0.42 });
        model.box([0.7, 0.05, 0.24], WHITE, { y: 0.28, z: 0.5 });
      });
    model.at({ scale: 0.5 }, () => flowerBed(model, [8, 1], { z: 2.8 }, 34));
  });
}
