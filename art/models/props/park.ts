/*
 * Crosses two gravel paths under a round gravel area with a fountain at its centre. Trees stand in
 * the four quarters between the paths, with benches near the circle and lamps and flower beds
 * further out.
 */
import { flowerBed, fountain } from '../../kit/garden.ts';
import { material } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { bench, streetLamp } from '../../kit/street.ts';
import { roundTree } from '../../kit/trees.ts';

const GRAVEL = material('#e8d6b0', { pattern: 'slab', size: 0.8 });

/** Four lawns around a fountain. */
export default function park(model: Model): void {
  model.box([15.6, 0.14, 2.6], GRAVEL);
  model.box([2.6, 0.14, 15.6], GRAVEL);
  // Slightly thicker than the paths, so its top lies above theirs instead of in the same plane.
  model.cylinder(4.4, 0.16, GRAVEL, {}, 36);
  fountain(model, {});
  for (const [x, z] of [
    [-5.4, -5.4],
    [5.6, -5.2],
    [-5.3, 5.5],
  ] as const) {
    roundTree(model, { x, z, scale: 0.72 });
  }
  roundTree(model, { x: 5.5, z: 5.5, scale: 0.62 }, '#ee8fb0');
  for (const [x, z, turn] of [
    [3.9, 3, -0.8],
    [-3.9, 3, 0.8],
    [3.9, -3, -2.4],
  ] as const) {
    bench(model, { x, z, turn });
  }
  // At 1.9 from the axis, lamps stand clear of the path's edge at 1.3.
  for (const [x, z] of [
    [-1.9, 6.7],
    [6.7, 1.9],
    [-6.7, -1.9],
  ] as const) {
    streetLamp(model, { x, z });
  }
  flowerBed(model, [4.2, 0.8], { x: 4.2, z: 7.1 }, 26);
  flowerBed(model, [0.8, 4.2], { x: 7.1, z: 4.2 }, 26);
  flowerBed(model, [4, 0.8], { x: -4.4, z: 7.1 }, 26);
  flowerBed(model, [0.8, 4], { x: 7.1, z: -4.4 }, 26);
}
