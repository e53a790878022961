import { CatmullRomCurve3, TubeGeometry, Vector3 } from 'three';
import type { Material } from './material.ts';
import type { Model, Point } from './model.ts';

/** A round bar that bends smoothly through all points, such as a rope or a handle. */
export function tube(
  model: Model,
  points: readonly Point[],
  radius: number,
  paint: Material,
  closed = false,
): void {
  const curve = new CatmullRomCurve3(
    points.map((point) => new Vector3(...point)),
    closed,
  );
  model.geometry(new TubeGeometry(curve, points.length * 5, radius, 8, closed), paint);
}
