import type { Material } from '../../kit/material.ts';
import type { Model, Point } from '../../kit/model.ts';

/** A triangular sail that bulges towards +z. */
export function sail(
  model: Model,
  foot: Point,
  clew: Point,
  head: Point,
  cloth: Material,
  belly = 0.7,
): void {
  const parts = 6;
  const at = (across: number, up: number): Point => {
    const along = across * (1 - up);
    const bulge = belly * 4 * along * (1 - up - along) + belly * Math.sin(up * Math.PI) * 0.4;
    return [0, 1, 2].map((axis) => {
      const base = (foot[axis] ?? 0) * (1 - up - along) + (clew[axis] ?? 0) * along + (head[axis] ?? 0) * up;
      return axis === 2 ? base + bulge : base;
    }) as unknown as Point;
  };
  for (let row = 0; row < parts; row++) {
    for (let column = 0; column < parts; column++) {
      const [left, right] = [column / parts, (column + 1) / parts];
      const [low, high] = [row / parts, (row + 1) / parts];
      model.quad(at(left, low), at(right, low), at(right, high), at(left, high), cloth);
    }
  }
}
