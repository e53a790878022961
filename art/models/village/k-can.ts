/*
 * Builds a watering can and a flower bed beside it. The can's body is a revolved profile of radius
 * and height pairs, and the water, hoops, spout and handle are fitted to that profile by fixed
 * numbers.
 */
import { atPersonScale } from '../../kit/farm.ts';
import { flowerBed } from '../../kit/garden.ts';
import { material, shaded } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { tube } from '../../kit/tube.ts';

const GREEN = material('#2fa58a', { gloss: 0.4 });

/** A green watering can beside flowers. */
export default function wateringCan(model: Model): void {
  atPersonScale(model, 3.5, () => {
    model.at({ x: -0.2, z: 0.1, turn: 0.4, scale: 1.3 }, () => {
      model.revolve(
        [
          [0.4, 0],
          [0.42, 0.05],
          [0.36, 0.62],
          [0.3, 0.66],
          [0.26, 0.6],
        ],
        GREEN,
        {},
        24,
      );
      // The disc is wider than the 0.26 opening and ends at 0.59, so its edge hides below the lip.
      model.cylinder(0.28, 0.02, material('#3fb0dc', { gloss: 0.6 }), { y: 0.57 }, 20);
      // The radius shrinks with height, from about 0.423 to 0.385, to stay just outside the
      // narrowing body.
      for (const y of [0.08, 0.5]) model.cylinder(0.43 - y * 0.09, 0.05, shaded(GREEN, 1.4), { y }, 24);
      model.bar([0.32, 0.16, 0], [0.86, 0.72, 0], [0.09, 0.05], GREEN, 8);
      model.bar([0.84, 0.7, 0], [0.95, 0.8, 0], [0.06, 0.15], shaded(GREEN, 1.4), 12);
      tube(
        model,
        [
          [-0.34, 0.1, 0],
          [-0.68, 0.4, 0],
          [-0.5, 0.82, 0],
          [-0.1, 0.95, 0],
          [0.25, 0.66, 0],
        ],
        0.045,
        shaded(GREEN, 0.8),
      );
    });
    model.at({ scale: 0.45 }, () => flowerBed(model, [2.2, 2.8], { x: 2.4, z: -0.6 }, 26));
  });
}
