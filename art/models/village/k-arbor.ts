/*
 * Builds an arbor from two white arched frames, with rungs and climbing plants between them, side
 * rails and a slatted seat. The frames, rungs and upper climbers take their points from one arch
 * helper, so they stay on the same curve.
 */
import { atPersonScale } from '../../kit/farm.ts';
import { WHITE } from '../../kit/material.ts';
import type { Model, Point } from '../../kit/model.ts';
import { climber } from '../../kit/yard.ts';

/** A white seat under an arch of roses. */
export default function arbor(model: Model): void {
  atPersonScale(model, 4, () => {
    for (const z of [-0.5, 0.5]) {
      for (const x of [-1, 1]) model.box([0.1, 1.7, 0.1], WHITE, { x, z });
      for (let part = 0; part < 10; part++) model.bar(arch(part, z), arch(part + 1, z), 0.05, WHITE, 5);
    }
    // Ten segments have eleven joints, so this bound includes 10.
    for (let part = 0; part <= 10; part++) {
      model.bar(arch(part, -0.55), arch(part, 0.55), 0.035, WHITE, 4);
      const [x, y] = arch(part, 0);
      model.at({ x, y, scale: 0.5 }, () => {
        for (const z of [-0.9, 0.7]) climber(model, [1, 0.9], { y: -0.2, z });
      });
    }
    for (const x of [-1, 1]) {
      for (const y of [0.4, 0.8, 1.2]) model.box([0.05, 0.05, 1], WHITE, { x, y });
      model.at({ x, turn: Math.PI / 2, scale: 0.5 }, () => climber(model, [1.8, 3], { z: x > 0 ? 0 : -0.2 }));
    }
    model.box([1.8, 0.07, 0.5], WHITE, { y: 0.45, z: -0.15 });
    for (let slat = 0; slat < 7; slat++)
      model.box([0.1, 0.7, 0.05], WHITE, { x: slat * 0.28 - 0.84, y: 0.5, z: -0.42 });
  });
}

/**
 * Part 0 gives x = 1 and part 10 gives x = -1, both at y = 1.7, the height of the posts.
 */
function arch(part: number, z: number): Point {
  const angle = (part / 10) * Math.PI;
  return [Math.cos(angle), 1.7 + 0.75 * Math.sin(angle), z];
}
