import { inRoom } from '../../kit/furnish.ts';
import { GOLD, material, STONE } from '../../kit/material.ts';
import type { Model, Point } from '../../kit/model.ts';

/** An arc lamp. */
export default function floorLamp(model: Model): void {
  inRoom(model, () => {
    model.cylinder(0.16, 0.05, STONE, { x: -0.2 }, 24);
    const path: Point[] = Array.from({ length: 9 }, (_, part) => {
      const angle = Math.PI - (part / 8) * 2.5;
      return [0.06 + 0.27 * Math.cos(angle), 1.24 + 0.32 * Math.sin(angle), 0];
    });
    model.bar([-0.2, 0.04, 0], path[0] as Point, 0.018, GOLD);
    for (const [index, to] of path.slice(1).entries()) model.bar(path[index] as Point, to, 0.018, GOLD);
    const [x, y] = path[8] as Point;
    model.cylinder(
      [0.17, 0.08],
      0.17,
      material('#fff0cc', { glow: '#ffc46a', strength: 2.6 }),
      { x, y: y - 0.17 },
      24,
    );
    model.light(10, { x, y: y - 0.25 }, '#ffc070', 1.5);
  });
}
