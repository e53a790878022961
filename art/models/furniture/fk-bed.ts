/*
 * Assembles a log bed with its head at negative x: posts and rails first, then the mattress, the
 * quilt and two pillows. The quilt is a grid of small cushions that leaves the pillow end bare.
 */
import { inRoom } from '../../kit/furnish.ts';
import { cycle } from '../../kit/lists.ts';
import { material, painted, shaded, WHITE, WOOD } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

const PATCHES = ['#c9503a', '#f2d9a0', '#3f7f8c', '#e2a03a', '#f4efe4', '#6f8f4a'];

/** A bed of logs under a patchwork quilt. */
export default function woodenBed(model: Model): void {
  inRoom(model, () => {
    for (const [x, height] of [
      [-0.98, 1.05],
      [0.98, 0.66],
    ] as const) {
      for (const z of [-0.78, 0.78]) {
        model.cylinder(0.07, height, WOOD, { x, z }, 12);
        model.ball(0.085, shaded(WOOD, 1.2), { x, y: height, z });
      }
      // One list of rail heights serves both ends. The 1.05 head posts take all three rails, while
      // the 0.66 foot posts skip the one at 0.8.
      for (const y of [0.4, 0.6, 0.8])
        if (y < height) model.bar([x, y, -0.78], [x, y, 0.78], 0.055, WOOD, 10);
    }
    for (const z of [-0.78, 0.78]) model.bar([-0.98, 0.3, z], [0.98, 0.3, z], 0.06, WOOD, 10);
    model.cushion([1.86, 0.26, 1.48], WHITE, { y: 0.26 }, 0.08);
    for (let row = 0; row < 6; row++) {
      for (let column = 0; column < 7; column++) {
        // Moving one column shifts the colour by one and moving one row shifts it by two, so with
        // six colours no two patches that share an edge match.
        const color = cycle(PATCHES, row * 2 + column);
        model.cushion(
          [0.215, 0.09, 0.225],
          painted(material(color)),
          { x: -0.22 + row * 0.21, y: 0.47, z: (column - 3) * 0.222 },
          0.02,
        );
      }
    }
    for (const z of [-0.36, 0.36])
      model.cushion([0.34, 0.16, 0.58], WHITE, { x: -0.68, y: 0.48, z, roll: 0.3 }, 0.07);
  });
}
