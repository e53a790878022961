/*
 * Draws three milk churns on a low wooden stand and a fourth on the ground in front.
 */
import { atPersonScale, milkChurn } from '../../kit/farm.ts';
import { WOOD } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

/** Milk churns on a stand. */
export default function milkChurns(model: Model): void {
  atPersonScale(model, 3.8, () => {
    model.box([2.1, 0.12, 0.9], WOOD, { y: 0.4, z: -0.2 });
    for (const x of [-0.85, 0.85]) {
      for (const z of [-0.5, 0.1]) model.box([0.13, 0.42, 0.13], WOOD, { x, z });
    }
    // The position also serves as the angle, so the churns face different ways.
    for (const x of [-0.68, 0, 0.68]) milkChurn(model, { x, y: 0.52, z: -0.2, turn: x });
    milkChurn(model, { x: 0.55, z: 0.65, turn: 0.7, scale: 0.95 });
  });
}
