/*
 * Builds a 5.2 long white fence with two flower beds before it; the beds are drawn at half scale,
 * so their sizes and offsets count half.
 */
import { atPersonScale } from '../../kit/farm.ts';
import { fence, flowerBed } from '../../kit/garden.ts';
import { WHITE } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

/** One plot of white pickets, with flowers below. */
export default function picketFence(model: Model): void {
  atPersonScale(model, 7.9, () => {
    fence(model, [-2.6, 0], [2.6, 0], WHITE, 1.1);
    model.at({ scale: 0.5 }, () => {
      for (const x of [-3.2, 2.6]) flowerBed(model, [2.6, 0.7], { x, z: 0.8 }, 14);
    });
  });
}
