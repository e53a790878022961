/*
 * Draws a wooden post with a bent iron arm and a six-sided glowing lantern at its end, above a
 * small flower bed.
 */
import { atPersonScale } from '../../kit/farm.ts';
import { flowerBed } from '../../kit/garden.ts';
import { DARK, material, shaded, WOOD } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { tube } from '../../kit/tube.ts';

/** A lantern on an iron hook that points to the street. */
export default function villageLantern(model: Model): void {
  const flame = material('#fff0c8', { glow: '#ffc060', strength: 3.2 });
  atPersonScale(model, 3, () => {
    model.box([0.2, 2.5, 0.2], WOOD);
    model.box([0.3, 0.1, 0.3], shaded(WOOD, 1.3), { y: 2.5 });
    // Arm, lantern and light share this turn, so they keep together if the direction changes.
    model.at({ turn: Math.PI / 4 }, () => {
      tube(
        model,
        [
          [0, 1.9, 0],
          [0.25, 2.35, 0],
          [0.6, 2.45, 0],
          [0.75, 2.25, 0],
        ],
        0.035,
        DARK,
      );
      // At scale 1.3 the lantern's tip reaches y 1.5 + 0.61 * 1.3, about 2.29, which just covers
      // the end of the arm at 2.25.
      model.at({ x: 0.75, y: 1.5, scale: 1.3 }, () => {
        model.cylinder(0.16, 0.05, DARK, {}, 6);
        model.cylinder([0.12, 0.17], 0.36, flame, { y: 0.05 }, 6);
        model.cylinder([0.23, 0.03], 0.2, DARK, { y: 0.41 }, 6);
        model.light(9, { y: 0.1 }, '#ffbd68', 1.3);
      });
    });
    model.at({ scale: 0.4 }, () => flowerBed(model, [1.8, 1.8], {}, 16));
  });
}
