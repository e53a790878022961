/*
 * Builds a cabinet of six drawers with an open plate rack above it, facing +x. The rack's back and
 * sides start at 0.9, just inside the worktop that ends at 0.91.
 */
import { inRoom } from '../../kit/furnish.ts';
import { GOLD, material, painted, shaded, WHITE } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

const PAINT = painted(material('#7fa89a'));

/** Plates on the shelves, drawers below. */
export default function dresser(model: Model): void {
  inRoom(model, () => {
    model.box([0.5, 0.86, 1.4], PAINT);
    model.box([0.56, 0.05, 1.48], material('#c08a52'), { y: 0.86 });
    for (const y of [0.08, 0.34, 0.6]) {
      for (const z of [-0.35, 0.35]) {
        model.cushion([0.03, 0.22, 0.64], shaded(PAINT, 1.2), { x: 0.25, y, z }, 0.01);
        model.ball(0.026, GOLD, { x: 0.285, y: y + 0.11, z }, 1);
      }
    }
    model.box([0.05, 1, 1.4], shaded(PAINT, 0.85), { x: -0.22, y: 0.9 });
    for (const z of [-0.69, 0.69]) model.box([0.24, 1, 0.04], PAINT, { x: -0.14, y: 0.9, z });
    for (const y of [1.26, 1.6, 1.9]) model.box([0.26, 0.04, 1.46], PAINT, { x: -0.12, y });
    // These are plate centres, not shelf heights. With a radius of 0.13, the plates at 1.42 reach
    // down to about 1.29, next to the shelf top at 1.3.
    for (const y of [1.08, 1.42, 1.76]) {
      for (const z of [-0.48, -0.16, 0.16, 0.48]) {
        // A quarter turn would be about 1.57, so stopping at 1.4 leaves the plate leaning back
        // slightly with its face to the front.
        model.at({ x: -0.15, y, z, roll: -1.4 }, () => {
          model.cylinder(0.13, 0.015, WHITE, {}, 20);
          // Both discs start from the same base, and the blue one is 0.005 thicker, so it shows
          // only on the front of the plate.
          model.cylinder(0.08, 0.02, material('#3f6fa8'), {}, 20);
        });
      }
    }
  });
}
