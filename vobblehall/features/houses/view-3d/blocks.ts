import { inRoom } from '../../../../art/kit/furnish.ts';
import { type Finish, material } from '../../../../art/kit/material.ts';
import type { Model } from '../../../../art/kit/model.ts';
import {
  type Material,
  type VoxelModel,
  type VoxelPair,
  vxBounds,
} from '../../../../records/creations/voxels.ts';
import { CELL } from './heights.ts';

/** The width and the maximum height of an object, in cells. */
const MAX_WIDTH = 0.86;
const MAX_HEIGHT = 1.2;

const FINISHES: Record<Material, (colour: string) => Finish> = {
  matte: () => ({}),
  glass: () => ({ gloss: 0.9 }),
  metal: () => ({ gloss: 0.6 }),
  gold: () => ({ gloss: 0.8 }),
  neon: (glow) => ({ glow, strength: 1.4 }),
  wood: () => ({ pattern: 'plank', size: 0.35 }),
  stone: () => ({ pattern: 'rough' }),
};

/** Builds an object that a player has made of blocks, as large as a piece of furniture. */
export function buildBlocks(model: Model, blocks: VoxelModel) {
  const bounds = vxBounds(blocks);
  if (!bounds) return;
  const [left, back, low, right, front, high] = bounds;
  const widest = Math.max(right - left, front - back) + 1;
  const side = CELL * Math.min(MAX_WIDTH / widest, MAX_HEIGHT / (high - low + 1));
  const paints = blocks.p.map((pair) => pair && paintOf(pair));
  inRoom(model, () => {
    for (const { x, y, z, length, pair } of rows(blocks)) {
      const paint = paints[pair];
      if (!paint) continue;
      const middle = { x: x + (length - 1) / 2 - (left + right) / 2, z: y - (back + front) / 2 };
      const place = { x: side * middle.x, y: side * (z - low), z: side * middle.z };
      model.box([side * length, side, side], paint, place);
    }
  });
}

function paintOf([colour, kind]: VoxelPair) {
  return material(colour, FINISHES[kind](colour));
}

/** Merges neighbouring blocks of one kind into rows, and leaves out those that are hidden. */
function rows({ X, Y, Z, d }: VoxelModel) {
  const at = (x: number, y: number, z: number) =>
    x >= 0 && y >= 0 && z >= 0 && x < X && y < Y && z < Z ? (d[(z * Y + y) * X + x] ?? 0) : 0;
  const isHidden = (x: number, y: number, z: number) =>
    at(x - 1, y, z) &&
    at(x + 1, y, z) &&
    at(x, y - 1, z) &&
    at(x, y + 1, z) &&
    at(x, y, z - 1) &&
    at(x, y, z + 1);
  const found: { x: number; y: number; z: number; length: number; pair: number }[] = [];
  for (let z = 0; z < Z; z++)
    for (let y = 0; y < Y; y++)
      for (let x = 0; x < X; x++) {
        const pair = at(x, y, z);
        if (!pair || isHidden(x, y, z)) continue;
        const last = found.at(-1);
        if (last && last.z === z && last.y === y && last.pair === pair && last.x + last.length === x)
          last.length++;
        else found.push({ x, y, z, length: 1, pair });
      }
  return found;
}
