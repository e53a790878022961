import type { View } from '../catalogue.ts';
import { BLACK, type Material, material } from './material.ts';
import type { FlatPoint, Model, Placement, Point } from './model.ts';

/** Animals are drawn larger than life, like people. */
const LARGER = 3.7;
/** Animation frames of a step. */
const STEPS = 4;

/** The pose of an animal. `swing` is the position of its legs, from -1 to 1. */
export interface Bearing {
  readonly isEating: boolean;
  readonly swing: number;
}

/** Draws an animal in real metres that faces +x. The view's part selects its pose. */
export function onMeadow(model: Model, { part }: View, draw: (bearing: Bearing) => void): void {
  const isEating = part === 'eat';
  const swing = isEating ? 0 : Math.sin((2 * Math.PI * Number(part)) / STEPS);
  model.lot = 3.4;
  model.at({ scale: LARGER }, () => draw({ isEating, swing }));
}

/** Four legs. Diagonal pairs swing together. */
export function fourLegs(
  model: Model,
  coat: Material,
  { height, apart: [along, across], thick }: { height: number; apart: FlatPoint; thick: number },
  { swing }: Bearing,
  hoof = BLACK,
): void {
  for (const x of [-1, 1])
    for (const z of [-1, 1])
      model.at({ x: (x * along) / 2, y: height, z: (z * across) / 2, roll: 0.42 * swing * x * z }, () => {
        model.bar([0, 0.1, 0], [0, -height + 0.1, 0], [thick * 1.3, thick * 0.8], coat, 7);
        model.bar([0, -height + 0.12, 0], [0, -height, 0], thick * 0.95, hoof, 7);
      });
}

/** A neck that bends down to the grass, with the head at its end. */
export function neck(
  model: Model,
  coat: Material,
  from: Placement,
  [length, thick]: FlatPoint,
  down: number,
  { isEating, swing }: Bearing,
  drawHead: () => void,
): void {
  model.at({ ...from, roll: isEating ? -down : 0.06 * swing }, () => {
    const end: Point = [0.72 * length, 0.7 * length, 0];
    model.bar([-0.1, -0.1, 0], end, [thick, thick * 0.75], coat, 9);
    // Keeps the head almost level.
    model.at({ x: end[0], y: end[1], roll: isEating ? 0.45 * down : 0 }, drawHead);
  });
}

export function eyes(model: Model, x: number, y: number, apart: number, size = 0.045): void {
  for (const side of [-1, 1]) model.ball(size, BLACK, { x, y, z: (side * apart) / 2 }, 1);
}

export const PINK = material('#f3a6a4');
