/*
 * Lays out the land around a house: grass, a lake, the lot's lawn, kerbs and a road, plus the
 * places and shapes of wild plants. Places are given in cells, with the lot from 0 to 10 on both
 * axes, and `buildGround` multiplies them by `CELL`. `PLANTS` says where plants stand, while
 * `buildWild` models one shape by the same name, so a name has to match in both.
 */
import { inRoom } from '../../../../art/kit/furnish.ts';
import { BARK, type Material, material } from '../../../../art/kit/material.ts';
import type { Model, Point } from '../../../../art/kit/model.ts';
import { crown, ROUND_CROWN } from '../../../../art/kit/trees.ts';
import { CELL } from './heights.ts';
import type { Instance } from './instances.ts';

const GRASS = material('#5f9c3c', { pattern: 'rough' });
const GARDEN = material('#6bab40', { pattern: 'lawn', size: 0.85 });
const KERB = material('#d8d2c4', { pattern: 'slab', size: 0.85 });
const ASPHALT = material('#5c5f66', { pattern: 'rough' });
const DASH = material('#f5d25a');

/** The kerbs around the lot and along the road: their middle, width and depth in cells. */
const KERBS = [
  [5, -0.08, 10.32, 0.16],
  [5, 10.08, 10.32, 0.16],
  [-0.08, 5, 0.16, 10],
  [10.08, 5, 0.16, 10],
  [5, 11.1, 66, 0.2],
  [5, 13.5, 66, 0.2],
] as const;

/** The plants around the lot, by the names of their shapes. */
export const PLANTS: ReadonlyMap<string, readonly Instance[]> = new Map([
  [
    'wild tree',
    plantsAt([
      [-2.2, 3.4],
      [12.8, 1.2],
      [-3.4, 9.6],
      [15.2, 7.4],
      [5.4, -3.2],
      [16.4, -2.4],
      [-8.4, 5.4],
      [10.6, -5.6],
    ]),
  ],
  [
    't_pine',
    plantsAt([
      [-3.9, 5.8],
      [13.6, 4.4],
      [8.2, -2.6],
      [-6, 8],
      [12.4, -3.6],
      [-7.4, 3.2],
      [17.5, 2.4],
      [3.2, -6.6],
      [7, -7.4],
    ]),
  ],
  [
    'wild bush',
    plantsAt([
      [-1.6, 8.2],
      [12, 8.6],
      [2.6, -1.5],
      [-1.6, 0.8],
      [11.8, 6.2],
      [-3, 11],
    ]),
  ],
]);

/**
 * Turns and sizes follow from the index, so the same list gives the same plants. Scales run 1.15,
 * 1.24, 1.33, 1.42 and then repeat. `PLANTS` calls this while the module loads, which works
 * because function declarations are hoisted.
 */
function plantsAt(places: readonly (readonly [number, number])[]): Instance[] {
  return places.map(([x, z], index) => ({ x, y: 0, z, quarters: index, scale: 1.15 + 0.09 * (index % 4) }));
}

/**
 * The builders run after the module has loaded, so they may use `LEAVES` and `BUSH`, which are
 * declared further down.
 */
const WOODS = new Map<string, (model: Model) => void>([
  [
    'wild tree',
    (model) =>
      inRoom(model, () =>
        model.at({ scale: 0.42 }, () => {
          model.cylinder([0.42, 0.26], 3.6, BARK, {}, 7);
          crown(model, ROUND_CROWN, LEAVES, { leaf: 0.46, leaves: 27 });
        }),
      ),
  ],
  ['wild bush', (model) => inRoom(model, () => crown(model, BUSH, LEAVES, { leaf: 0.12, leaves: 230 }))],
]);
const LEAVES = material('#5a9a34', { pattern: 'leaf', size: 0.5 });
const BUSH = [
  [0, 0.28, 0, 0.42],
  [0.34, 0.22, 0.1, 0.32],
  [-0.3, 0.2, 0.16, 0.32],
] as const;

/** Builds wild plants. They are simpler than garden plants, as there are more of them. */
export function buildWild(model: Model, name: string) {
  // A name without a builder, such as `t_pine`, adds nothing to the model here.
  WOODS.get(name)?.(model);
}

/** A bay of the lake: its middle and its size, in cells. */
const LAKE = { x: -5.4, z: -5.2, across: 7.5, down: 3.4 };
const SAND = material('#dcc491', { pattern: 'rough' });
const WATER = material('#3f9fd0', { pattern: 'water', gloss: 0.8 });

export function buildGround(model: Model) {
  inRoom(model, () => {
    // Flat layers lie 0.01 or more apart in height, as surfaces at equal heights would flicker
    // through each other.
    flat(model, [-28, -28, 38, 38], -0.06, GRASS);
    // The sand is 12% larger than the water above it, so its rim shows as a beach.
    pond(model, 1.12, -0.05, SAND);
    pond(model, 1, -0.04, WATER);
    flat(model, [0, 0, 10, 10], 0, GARDEN);
    for (const [x, z, wide, deep] of KERBS)
      model.box([wide * CELL, 0.13, deep * CELL], KERB, { x: x * CELL, y: -0.06, z: z * CELL });
    flat(model, [-28, 11.2, 38, 13.4], -0.03, ASPHALT);
    // Dashes are 0.9 long with gaps of 1.7, centred at 12.3, halfway between the road's edges at
    // 11.2 and 13.4.
    for (let dash = -25.6; dash < 36; dash += 2.6) flat(model, [dash, 12.26, dash + 0.9, 12.34], -0.02, DASH);
  });
}

function flat(
  model: Model,
  [left, top, right, bottom]: readonly [number, number, number, number],
  y: number,
  paint: Material,
) {
  const corner = (x: number, z: number) => [x * CELL, y, z * CELL] as const;
  // This order of corners is anticlockwise from above, so the face points up.
  model.quad(corner(left, bottom), corner(right, bottom), corner(right, top), corner(left, top), paint);
}

function pond(model: Model, size: number, y: number, paint: Material) {
  const STEPS = 40;
  const shore = (step: number): Point => {
    const angle = (step / STEPS) * 2 * Math.PI;
    // Whole multiples of the angle make the outline meet itself after a full turn.
    const reach = size * (1 + 0.09 * Math.sin(3 * angle) + 0.06 * Math.sin(5 * angle + 1));
    // Both sizes act as radii. At angle 0, `reach` is about 1.05 and `along` 7.9, which the 45°
    // turn below puts near x 0.2, z -10.8.
    const [along, across] = [LAKE.across * reach * Math.cos(angle), LAKE.down * reach * Math.sin(angle)];
    return [
      (LAKE.x + (along + across) * Math.SQRT1_2) * CELL,
      y,
      (LAKE.z + (across - along) * Math.SQRT1_2) * CELL,
    ];
  };
  const middle = [LAKE.x * CELL, y, LAKE.z * CELL];
  for (let step = 0; step < STEPS; step++)
    model.triangles([...middle, ...shore(step + 1), ...shore(step)], paint);
}
