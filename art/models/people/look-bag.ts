import type { View } from '../../catalogue.ts';
import { material, shaded } from '../../kit/material.ts';
import type { Model, Point } from '../../kit/model.ts';
import { drawBody } from './body.ts';
import { walkingPose } from './gait.ts';
import { onPlayer, PLAYER } from './player.ts';
import { chainOf } from './tops.ts';

const LEATHER = material('#96603a');

/** A backpack with its straps, without the parts that the body hides. */
export default function lookBag(model: Model, view: View): void {
  const pose = walkingPose(0);
  model.lot = 0;
  onPlayer(model, view, () => {
    drawBody(model, PLAYER, pose);
    for (const mark of model.marks) mark.name = 'cover';
    model.mark('');
    model.at({ y: pose.hips, roll: -0.05 }, () => {
      model.cushion([0.17, 0.4, 0.32], LEATHER, { x: -0.21, y: 0.08 }, 0.07);
      model.cushion([0.07, 0.18, 0.23], shaded(LEATHER, 0.75), { x: -0.31, y: 0.1 }, 0.03);
      for (const side of [-1, 1]) drawStrap(model, side);
    });
  });
}

function drawStrap(model: Model, side: number): void {
  const strap: Point[] = [
    [-0.12, 0.46, side * 0.1],
    [0, 0.5, side * 0.115],
    [0.1, 0.45, side * 0.115],
    [0.135, 0.34, side * 0.12],
    [0.1, 0.18, side * 0.15],
  ];
  chainOf(strap, (from, to) => model.bar(from, to, 0.024, shaded(LEATHER, 0.8)));
}
