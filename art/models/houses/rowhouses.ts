/*
 * Lines up three narrow houses wall to wall from the `HOUSES` table and gives them front gardens.
 * `drawHouse` turns a table row into walls, roof and gable outline, and `drawWall` then fits
 * windows to the four sides and the entrance to the front. The table holds what differs between
 * houses, while width and depth are shared constants, so that neighbours touch.
 */
import { fence, flowerBed, hedge } from '../../kit/garden.ts';
import { type Material, material, STONE, WHITE } from '../../kit/material.ts';
import type { FlatPoint, Model } from '../../kit/model.ts';
import { chimney, gableRoof } from '../../kit/roofs.ts';
import { bush, roundTree } from '../../kit/trees.ts';
import { door, onWalls, steps, wallLamp, wallWindow } from '../../kit/walls.ts';

const WIDTH = 4.5;
const DEPTH = 8;
const TILES = material('#8a4a3a', { pattern: 'tile', size: 0.6 });

/** Each house has its own gable: stepped, round or pointed. */
const HOUSES: readonly { wall: Material; leaf: string; height: number; gable: readonly FlatPoint[] }[] = [
  {
    wall: material('#3f8fb0', { pattern: 'brick', size: 0.34 }),
    leaf: '#ffcf3f',
    height: 7,
    gable: [
      [1, 0],
      [1, 0.7],
      [0.72, 0.7],
      [0.72, 1.5],
      [0.44, 1.5],
      [0.44, 2.3],
      [0.2, 2.3],
      [0.2, 3],
    ],
  },
  {
    wall: material('#f2c25a', { pattern: 'brick', size: 0.34 }),
    leaf: '#2f7f6a',
    height: 8,
    gable: [
      [1, 0],
      [1, 0.5],
      [0.82, 0.6],
      [0.68, 1],
      [0.6, 1.7],
      [0.5, 2.2],
      [0.5, 2.5],
      [0.36, 3],
      [0.16, 3.25],
    ],
  },
  {
    wall: material('#d0604a', { pattern: 'brick', size: 0.34 }),
    leaf: '#3a5f9e',
    height: 6.6,
    gable: [
      [1.06, 0],
      [1.06, 0.4],
      [0.1, 3.2],
    ],
  },
];

export default function rowHouses(model: Model): void {
  HOUSES.forEach((house, index) => {
    // The centres land at x -5, -0.5 and 4, one `WIDTH` apart. Subtracting 1 from the index
    // centres a row of exactly three; a fourth house would need another number here.
    model.at({ x: (index - 1) * WIDTH - 0.5, z: -2 }, () => drawHouse(model, house));
  });
  for (const x of [-7.2, -2.75, 1.75, 6.3]) hedge(model, [x, 2.8], [x, 6.6], 0.7, 0.5);
  for (const x of [-4.4, 0.1, 4.6]) {
    fence(model, [x - 2.4, 7], [x - 0.2, 7], material('#3a3d45'));
    flowerBed(model, [1.6, 1.6], { x: x - 1.4, z: 4.6 }, 12);
  }
  roundTree(model, { x: 7, z: 1, scale: 0.45 });
  bush(model, { x: 7, z: -4, scale: 0.6 });
}

function drawHouse(model: Model, { wall, leaf, height, gable }: (typeof HOUSES)[number]): void {
  model.box([WIDTH, height, DEPTH], wall);
  model.box([WIDTH + 0.06, 0.8, DEPTH + 0.2], STONE);
  // The quarter turn makes the ridge run front to back, so the size is given as depth, then width.
  // Taking 0.4 off the depth leaves room for the gable slabs at both ends.
  gableRoof(model, [DEPTH - 0.4, WIDTH], 2.5, TILES, wall, { y: height, turn: Math.PI / 2 }, { over: 0.05 });
  // A table point holds a share of the half width and a height above the wall top. In the first
  // house [0.72, 1.5] becomes [1.62, 8.5].
  const right = gable.map(([x, y]): FlatPoint => [(x * WIDTH) / 2, height + y]);
  // The right edge runs from bottom to top, so its mirror image must be reversed to run back down.
  // Without that the joined outline would cross itself.
  const left = right.map(([x, y]): FlatPoint => [-x, y]).reverse();
  for (const z of [-DEPTH / 2, DEPTH / 2]) {
    model.slab([...right, ...left], 0.4, wall, { z });
    // The same outline, 6% wider and 0.16 higher, shows as a white rim around the coloured slab.
    // It is thinner and sits slightly further in, at 3.94 instead of 4.
    model.slab(
      [...right, ...left].map(([x, y]): FlatPoint => [x * 1.06, y + 0.16]),
      0.26,
      WHITE,
      { z: z * 0.985 },
    );
  }
  chimney(model, 2.6, wall, { x: -1.2, y: height + 0.8, z: -1.4, scale: 0.8 });
  onWalls(model, [WIDTH, DEPTH], (length, side) => drawWall(model, { leaf, height }, length, side));
}

function drawWall(
  model: Model,
  { leaf, height }: { leaf: string; height: number },
  length: number,
  side: number,
) {
  // These are x positions along the wall, not storeys: three on the long sides, two on the front
  // and back.
  const floors = side % 2 ? [-2.4, 0, 2.4] : [-length / 4, length / 4];
  for (const x of floors) {
    // On the front the lower left window is left out, since the door takes that place.
    if (side || x > 0) wallWindow(model, [1.15, 1.7], { x, y: 1.3 }, { bars: 2, lit: 0.9, lintel: WHITE });
    wallWindow(
      model,
      [1.05, 1.6],
      { x, y: height - 2.7 },
      { bars: 2, lit: 0.75, lintel: WHITE, flowers: side === 0 },
    );
  }
  if (side) return;
  wallWindow(model, [0.9, 1.1], { y: height + 0.5, z: 0.2 }, { lit: 1 });
  door(model, [1.1, 2.2], material(leaf), { x: -length / 4, y: 0.8 });
  steps(model, [1.4, 0.5], 4, { x: -length / 4, z: 0.4 });
  wallLamp(model, { x: -length / 4 + 0.95, y: 2.4 });
}
