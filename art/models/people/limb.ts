import { type Material, material } from '../../kit/material.ts';
import type { Model, Point } from '../../kit/model.ts';

/** A bar with round ends. */
export function limb(
  model: Model,
  from: Point,
  to: Point,
  [start, end]: [number, number],
  cloth: Material,
): void {
  model.bar(from, to, [start, end], cloth, 12);
  model.ball(start, cloth, { x: from[0], y: from[1], z: from[2] });
  model.ball(end, cloth, { x: to[0], y: to[1], z: to[2] });
}

/** Clothes glow slightly at night. Otherwise, people would be invisible between the lamps. */
export function clothMaterial(color: string): Material {
  return material(color, { glow: color, strength: 0.13 });
}
