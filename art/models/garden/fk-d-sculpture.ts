/*
 * Stone blocks are stacked into a plinth, each starting where the one below ends, and a torus knot
 * from three is set on a short rod above them.
 */
import { TorusKnotGeometry } from 'three';
import { inGarden } from '../../kit/furnish.ts';
import { GOLD, material, STONE } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

/** An endless golden knot on a sandstone plinth. */
export default function sculpture(model: Model): void {
  inGarden(model, 0.9, () => {
    model.box([0.86, 0.1, 0.86], STONE);
    model.box([0.66, 0.62, 0.66], material('#efe6d6', { pattern: 'rough', size: 0.3 }), { y: 0.1 });
    model.box([0.76, 0.08, 0.76], STONE, { y: 0.72 });
    model.cylinder(0.05, 0.16, GOLD, { y: 0.8 }, 12);
    // The knot is centred on its own origin, so it is raised until its lower loops overlap the
    // rod.
    model.at({ y: 1.26, turn: 0.8 }, () => model.geometry(new TorusKnotGeometry(0.27, 0.085, 96, 12), GOLD));
    // The factor of 1.6 moves the lights to 0.672 and 0.16, clear of the stone base.
    for (const [x, z] of [
      [0.42, 0.1],
      [0.1, 0.42],
    ] as const)
      model.light(6, { x: x * 1.6, y: 0.3, z: z * 1.6 }, '#ffd9a0', 0.9);
  });
}
