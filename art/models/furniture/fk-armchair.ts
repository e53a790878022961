/*
 * Builds an armchair from overlapping cushions on four short legs, facing +x with its back at
 * negative x. The parts are mirrored across z, except for the throw, which lies over one arm only.
 */
import { inRoom } from '../../kit/furnish.ts';
import { material, painted, shaded, WOOD } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

const WOOL = painted(material('#a8443a', { pattern: 'slab', size: 0.13 }));

/** A wing chair in tartan with a woollen throw. */
export default function wingChair(model: Model): void {
  inRoom(model, () => {
    for (const x of [-0.26, 0.28])
      for (const z of [-0.27, 0.27]) model.cylinder([0.02, 0.032], 0.12, WOOD, { x, z }, 8);
    model.cushion([0.7, 0.24, 0.68], WOOL, { y: 0.11 }, 0.05);
    // The seat starts at 0.33, slightly inside the base that ends at 0.35, so no gap shows between
    // them.
    model.cushion([0.54, 0.13, 0.48], shaded(WOOL, 1.3), { x: 0.06, y: 0.33 }, 0.05);
    model.cushion([0.17, 0.82, 0.68], WOOL, { x: -0.28, y: 0.28, roll: 0.12 }, 0.07);
    for (const side of [-1, 1]) {
      model.cushion([0.66, 0.34, 0.12], WOOL, { y: 0.22, z: side * 0.33 }, 0.05);
      model.cushion([0.24, 0.44, 0.1], WOOL, { x: -0.18, y: 0.64, z: side * 0.31 }, 0.05);
    }
    model.cushion([0.5, 0.03, 0.15], material('#f2e0b0'), { x: 0.06, y: 0.56, z: 0.33 }, 0.01);
    // The flat piece lies on the arm's top at 0.56, and this one hangs down the arm's front at x
    // 0.33 from the same height, so the two read as one folded cloth.
    model.cushion([0.03, 0.36, 0.15], material('#f2e0b0'), { x: 0.33, y: 0.2, z: 0.34 }, 0.01);
  });
}
