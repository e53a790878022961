/*
 * Builds a desk with its drawers facing +x and a row of pigeonholes along the back. The top
 * surface ends at 0.79, and the objects on it are placed from that height.
 */
import { inRoom } from '../../kit/furnish.ts';
import { GOLD, material, painted, shaded, WHITE, WOOD } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

/** A desk with a hutch for letters. */
export default function writingDesk(model: Model): void {
  inRoom(model, () => {
    for (const x of [-0.26, 0.26])
      for (const z of [-0.72, 0.72]) model.cylinder([0.025, 0.04], 0.7, WOOD, { x, z }, 8);
    model.box([0.66, 0.16, 1.6], WOOD, { y: 0.58 });
    model.box([0.72, 0.05, 1.68], painted(shaded(WOOD, 1.25)), { y: 0.74 });
    for (const z of [-0.52, 0, 0.52]) {
      model.cushion([0.03, 0.12, 0.46], shaded(WOOD, 1.2), { x: 0.33, y: 0.6, z }, 0.01);
      model.ball(0.025, GOLD, { x: 0.36, y: 0.66, z }, 1);
    }
    model.box([0.24, 0.06, 1.6], WOOD, { x: -0.22, y: 1.12 });
    // Six posts 0.312 apart run from -0.78 to 0.78 and make five holes. They sink 0.01 into the
    // desk top and 0.02 into the board above, which leaves no gaps.
    for (let post = 0; post < 6; post++)
      model.box([0.22, 0.36, 0.03], WOOD, { x: -0.22, y: 0.78, z: -0.78 + post * 0.312 });
    // These positions match the first, second and fourth holes, and the other two stay empty.
    for (const z of [-0.62, -0.3, 0.32])
      model.box([0.16, 0.16, 0.2], material(z > 0 ? '#c9503a' : '#f2e0b0'), { x: -0.2, y: 0.79, z });
    model.box([0.24, 0.012, 0.32], WHITE, { x: 0.12, y: 0.79, turn: 0.2 });
    // The pen starts at the ink pot's own x and z, just below its rim at 0.85, so it seems to
    // stand in the pot. Moving one means moving the other.
    model.bar([0.16, 0.82, 0.22], [0.06, 1, 0.28], [0.006, 0.022], WHITE, 5);
    model.cylinder(0.035, 0.06, material('#223a5a'), { x: 0.16, y: 0.79, z: 0.22 }, 10);
    model.cylinder(
      0.05,
      0.14,
      material('#ffdf9a', { glow: '#ffc46a', strength: 2.2 }),
      { x: -0.2, y: 1.18, z: 0.6 },
      10,
    );
  });
}
