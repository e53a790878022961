import type { VoxelModel } from '../../../../records/creations/voxels.ts';
import { CELL_HEIGHT, type ModelView } from '../models/model-view.ts';

/** The visible cell at a point of the picture, and its visible side. The ground has z = -1. */
export interface Hit {
  v: readonly [x: number, y: number, z: number];
  n: readonly [x: number, y: number, z: number];
}

const SIDES = [
  [1, 0, 0],
  [0, 1, 0],
  [0, 0, 1],
] as const;

/** Follows the line of sight through the model, down to the ground. */
export function pickAt({ X, Y, Z, d }: VoxelModel, { a, O, VX, VY, og }: ModelView, x: number, y: number) {
  const across = (x - O[0]) / a;
  const down = (y - O[1]) / (a / 2);
  const [gx, gy] = [(across + down) / 2, (down - across) / 2];
  let distance = Math.min(VX - gx, VY - gy, Z * CELL_HEIGHT);
  let side = distance === VX - gx ? 0 : distance === VY - gy ? 1 : 2;
  const place = [gx + distance, gy + distance, distance / CELL_HEIGHT].map((at) => Math.floor(at)) as [
    number,
    number,
    number,
  ];
  // The line enters the model through this side.
  place[side] = ([VX, VY, Z][side] as number) - 1;
  while (place.every((at) => at >= 0)) {
    const [column, row] = og(place[0], place[1]);
    if (d[(place[2] * Y + row) * X + column]) return { v: place, n: SIDES[side] } as Hit;
    const distances = [place[0] - gx, place[1] - gy, place[2] * CELL_HEIGHT];
    distance = Math.max(...distances);
    side = distances.indexOf(distance);
    if (side === 2 && place[2] === 0) return { v: [place[0], place[1], -1], n: SIDES[2] } as Hit;
    place[side] = (place[side] as number) - 1;
  }
  return null;
}

/** Returns the corners of the touched side in the picture. */
export function cornersOf({ v: [x, y, z], n }: Hit, { a, O }: ModelView) {
  const top = [
    [x, y, z + 1],
    [x + 1, y, z + 1],
    [x + 1, y + 1, z + 1],
    [x, y + 1, z + 1],
  ];
  const wall = n[0] ? [top[1], top[2]] : [top[3], top[2]];
  const corners = n[2]
    ? top
    : [...wall, ...wall.map((corner) => corner && [corner[0], corner[1], z]).reverse()];
  return corners.map((corner) => {
    const [cx = 0, cy = 0, cz = 0] = corner as number[];
    return [O[0] + (cx - cy) * a, O[1] + ((cx + cy) * a) / 2 - cz * CELL_HEIGHT * a] as const;
  });
}
