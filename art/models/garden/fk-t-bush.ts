/*
 * Covers a leafy crown with 30 flower heads, each a small dome of 14 balls. Heads and petals both
 * spread by the golden angle, which keeps them from lining up in rows.
 */
import { inGarden } from '../../kit/furnish.ts';
import { material, shaded } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { type Clump, crown, GOLDEN_ANGLE } from '../../kit/trees.ts';

const LEAVES = material('#3f8a3a', { pattern: 'leaf', size: 0.5 });
const BLOSSOMS = ['#8fb4ff', '#b79bf2', '#f3a8d4'];
const CLUMPS: Clump[] = [
  [0, 0.34, 0, 0.44],
  [0.32, 0.26, 0.12, 0.34],
  [-0.3, 0.26, 0.2, 0.34],
  [0.02, 0.26, -0.32, 0.32],
];

/** With blue, violet and pink flowers. */
export default function hydrangea(model: Model): void {
  inGarden(model, 1, () => {
    crown(model, CLUMPS, LEAVES, { leaf: 0.1, leaves: 420 });
    for (let head = 0; head < 30; head++) {
      const angle = head * GOLDEN_ANGLE;
      // Goes from 0.1 to about 0.93, so only the upper half of the sphere gets flowers. Equal
      // steps in height give equal areas, and staying below 1 keeps the root real.
      const up = 0.1 + (0.86 * head) / 30;
      const out = 0.6 * Math.sqrt(1 - up * up);
      const place = { x: out * Math.cos(angle), y: 0.22 + 0.6 * up, z: out * Math.sin(angle) };
      drawHead(model, place, model.pick(BLOSSOMS));
    }
  });
}

function drawHead(model: Model, place: { x: number; y: number; z: number }, color: string): void {
  model.at(place, () => {
    for (let petal = 0; petal < 14; petal++) {
      const angle = petal * GOLDEN_ANGLE;
      // The square root spreads the petals evenly over the disc; their height then drops with the
      // distance, which makes a dome.
      const flat = 0.095 * Math.sqrt(petal / 14);
      model.ball(
        0.042,
        shaded(material(color), 0.9 + 0.3 * model.random()),
        { x: flat * Math.cos(angle), y: 0.06 - flat * 0.7, z: flat * Math.sin(angle) },
        0,
      );
    }
  });
}
