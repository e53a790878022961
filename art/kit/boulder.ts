/*
 * Distorts the corners of an icosphere with a sine wave and draws the result as separate
 * triangles.
 */
import { IcosahedronGeometry } from 'three';
import type { Material } from './material.ts';
import type { Model, Placement } from './model.ts';

/** A rock with flat sides and a random shape. */
export function boulder(model: Model, radius: number, rock: Material, place: Placement): void {
  const corners = [...(new IcosahedronGeometry(radius, 1).attributes.position?.array ?? [])];
  const seed = model.random() * 9;
  const uneven = corners.map((value, index) => {
    const start = index - (index % 3);
    const [x = 0, y = 0, z = 0] = [corners[start], corners[start + 1], corners[start + 2]];
    // The bump depends on the original position alone, so copies of a corner in several triangles
    // move together and no gaps open. The factors below run from 0.82 to 1.08.
    const bump = Math.sin((x * 2.3 + y * 3.1 + z * 1.7) / radius + seed);
    return value * (0.95 + 0.13 * bump);
  });
  model.at({ ...place, turn: seed }, () => model.triangles(uneven, rock));
}
