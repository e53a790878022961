import { type Material, material, shaded } from '../../kit/material.ts';
import type { FlatPoint, Model, Placement } from '../../kit/model.ts';

export const LEAF = material('#58a83a', { pattern: 'leaf' });

/**
 * A patch of one crop, with a plant every `apart` metres. It is deeper than wide, as the game draws two of them side by
 * side in a field, and five in a garden bed.
 */
export function patch(
  model: Model,
  [width, depth]: FlatPoint,
  apart: number,
  draw: (place: Placement) => void,
): void {
  const [columns, rows] = [Math.round(width / apart), Math.round(depth / apart)];
  const along = (index: number, count: number) =>
    (index - (count - 1) / 2) * apart + (model.random() - 0.5) * apart * 0.35;
  model.lot = 5;
  for (let plant = 0; plant < columns * rows; plant++) {
    const [x, z] = [along(plant % columns, columns), along(Math.floor(plant / columns), rows)];
    draw({ x, z, turn: model.random() * 6.28, scale: 1.25 });
  }
}

/** A long, drooping leaf. */
export function blade(model: Model, length: number, width: number, place: Placement, green = LEAF): void {
  const paint: Material = shaded(green, 0.8 + 0.5 * model.random());
  const half = width / 2;
  model.at(place, () => {
    model.quad(
      [0, 0, 0],
      [length * 0.5, length * 0.5, half],
      [length, length * 0.25, 0],
      [length * 0.5, length * 0.5, -half],
      paint,
    );
    model.quad(
      [0, 0, 0],
      [length * 0.5, length * 0.5, -half],
      [length, length * 0.25, 0],
      [length * 0.5, length * 0.5, half],
      paint,
    );
  });
}
