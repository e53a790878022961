/*
 * Sets out two sacks, a steel bucket, spilled corn and two hens at person scale. One sack function
 * makes both the open and the tied form. GRAIN is shared by the bucket, the open sack and the
 * spill, so they match in colour.
 */
import { atPersonScale, hen } from '../../kit/farm.ts';
import { material, STEEL, shaded } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';

const GRAIN = material('#f2c14a');
const SACK = material('#e2c690');

/** An open sack, a bucket of corn and two hens. */
export default function henFeed(model: Model): void {
  atPersonScale(model, 4, () => {
    drawSack(model, true, { x: -0.3, z: -0.4 });
    drawSack(model, false, { x: -1, z: 0, turn: 0.5 });
    model.cylinder([0.24, 0.32], 0.5, STEEL, { x: 0.5, z: -0.2 }, 16);
    // The flattened ball reaches about 0.625, so the corn heaps over the rim at 0.5.
    model.ball(0.29, GRAIN, { x: 0.5, y: 0.48, z: -0.2, scale: [1, 0.5, 1] }, 2);
    for (let corn = 0; corn < 26; corn++) {
      // Grains spiral outwards to a reach of 0.6 for the last one, at an even density.
      const [angle, reach] = [corn * 2.4, 0.12 * Math.sqrt(corn)];
      model.ball(
        0.045,
        GRAIN,
        { x: 0.2 + reach * Math.cos(angle), y: 0.03, z: 0.7 + reach * Math.sin(angle) },
        0,
      );
    }
    hen(model, { x: 0.95, z: 0.7, turn: 2.9, scale: 1.2 });
    hen(model, { x: -0.5, z: 1, turn: 0.3, scale: 1.1 }, '#c9763a');
  });
}

function drawSack(model: Model, isOpen: boolean, place: Placement): void {
  model.at(place, () => {
    model.cushion([0.75, 1, 0.55], SACK, {}, 0.22);
    model.box([0.4, 0.4, 0.02], material('#d8503a'), { y: 0.3, z: 0.28 });
    if (isOpen) {
      // The collar ends at 1.08, and the grain rises through it to 1.22.
      model.cylinder([0.3, 0.4], 0.16, shaded(SACK, 1.15), { y: 0.92 }, 14);
      model.ball(0.34, GRAIN, { y: 1.05, scale: [1, 0.5, 0.9] }, 2);
    } else {
      model.cylinder([0.08, 0.2], 0.22, SACK, { y: 0.98 }, 10);
      model.cylinder(0.1, 0.06, material('#8a5a34'), { y: 0.98 }, 10);
    }
  });
}
