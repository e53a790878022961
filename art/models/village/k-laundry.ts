/*
 * Draws two posts with cross arms and two lines, hangs the washing on the front line and puts a
 * full basket on the ground.
 */
import { atPersonScale } from '../../kit/farm.ts';
import { material, WHITE, WOOD } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

/** Width, height and colour of each piece. */
const WASHING = [
  [0.8, 0.95, '#fbf7ee'],
  [0.5, 0.6, '#e8402f'],
  [0.34, 0.7, '#3c8fd0'],
  [0.9, 0.85, '#ffe2a0'],
  [0.5, 0.6, '#7fb93c'],
] as const;

/** A clothes line between two posts, with a basket below. */
export default function laundry(model: Model): void {
  atPersonScale(model, 7.9, () => {
    for (const x of [-2.2, 2.2]) {
      model.bar([x, 0, 0], [x, 1.9, 0], 0.07, WOOD, 6);
      model.bar([x, 1.85, -0.35], [x, 1.85, 0.35], 0.05, WOOD, 5);
    }
    for (const z of [-0.3, 0.3]) model.bar([-2.2, 1.86, z], [2.2, 1.86, z], 0.015, WHITE, 4);
    // Left edge of the next piece. The five widths and four gaps end at 1.62, short of the post at
    // 2.2; a longer list must stay below that.
    let x = -1.9;
    for (const [width, height, color] of WASHING) {
      // Subtracting the height puts every top edge at 1.84, just under the line.
      model.box([width, height, 0.05], material(color), {
        x: x + width / 2,
        y: 1.84 - height,
        z: 0.3,
        tilt: 0.05,
      });
      x += width + 0.12;
    }
    model.cylinder([0.3, 0.38], 0.3, material('#c98a4a'), { x: 0.9, z: 0.9 }, 14);
    model.ball(0.3, WHITE, { x: 0.9, y: 0.28, z: 0.9, scale: [1, 0.45, 1] }, 1);
  });
}
