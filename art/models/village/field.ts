import { type Material, material, shaded } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';

export const LEAF = material('#58a83a', { pattern: 'leaf' });

/** A patch of one crop, `rows` plants a side. Fields and beds are filled with such patches. */
export function patch(model: Model, rows: number, draw: (place: Placement) => void): void {
  const apart = 6 / rows;
  model.lot = 3;
  for (let plant = 0; plant < rows * rows; plant++) {
    const [column, row] = [plant % rows, Math.floor(plant / rows)];
    const along = (index: number) => (index - (rows - 1) / 2) * apart + (model.random() - 0.5) * apart * 0.35;
    draw({ x: along(column), z: along(row), turn: model.random() * 6.28 });
  }
}

/** A long leaf that rises from the stem and hangs over. */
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
