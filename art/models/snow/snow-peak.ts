/*
 * Builds a mountain as one or more overlapping cones of snow and rock, one for each summit listed
 * under the chosen part. For a summit, rings of jittered points are made first, then neighbouring
 * rings are joined with triangles, and trees are scattered last. Positions are worked out along
 * the screen and turned into model axes by a single helper. A part without an entry draws nothing.
 */
import type { View } from '../../catalogue.ts';
import { cycle } from '../../kit/lists.ts';
import { material, shaded } from '../../kit/material.ts';
import type { Model, Point } from '../../kit/model.ts';
import { SNOW } from '../../kit/snow.ts';

/** The game draws mountains three times as large as these models. */

/** Position across the screen and towards the viewer, height, and extent in both directions. */
type Summit = readonly [across: number, near: number, height: number, wide: number, deep: number];

const MOUNTAINS: readonly (readonly Summit[])[] = [
  [
    [-6, 0, 92, 50, 30],
    [24, 5, 60, 34, 24],
    [-34, 7, 42, 24, 20],
    [44, 9, 28, 16, 15],
  ],
  [
    [14, -3, 72, 40, 28],
    [-22, 3, 60, 36, 26],
    [42, 8, 36, 18, 16],
    [-4, 12, 34, 26, 18],
  ],
  [
    [2, 0, 52, 34, 26],
    [-28, 4, 40, 28, 22],
    [32, 4, 44, 26, 22],
    [8, 12, 24, 26, 16],
  ],
];
/** Ridges alternate with gullies. */
const SIDES = 18;
/** Distance from the summit, and height of the ridges there. */
const RINGS = [
  [0, 1],
  [0.13, 0.84],
  [0.28, 0.63],
  [0.44, 0.44],
  [0.62, 0.26],
  [0.82, 0.1],
  [1, 0],
] as const;
/** For the sides that face away from the sun. */
const SHADE = shaded(material('#b4ccf8'), 1.18);
const ROCKS = ['#8791a8', '#78839c', '#939db2'].map((color) => material(color));
const WOODS = ['#2d6a50', '#28604c', '#387552'].map((color) => material(color));

/** A mountain with several summits, and trees around its foot. */
export default function snowPeak(model: Model, { part }: View): void {
  model.lot = 0;
  for (const summit of MOUNTAINS[Number(part)] ?? []) drawSummit(model, summit);
}

function drawSummit(model: Model, [across, near, height, wide, deep]: Summit): void {
  // One random turn per summit, shared by all rings and by the shading below, so that ridges line
  // up from top to foot.
  const start = model.random() * Math.PI;
  const rings = RINGS.map(([out, up], ring) =>
    Array.from({ length: SIDES }, (_, side): Point => {
      // The jitter stays under half a step, so points never change order around the ring.
      const angle = start + ((side + 0.5 * model.random()) / SIDES) * 2 * Math.PI;
      const isGully = side % 2 === 1;
      // Ring 0 has reach 0, so its 18 points all fall on the summit.
      const reach = out * (isGully ? 0.86 : 1) * (0.92 + 0.2 * model.random());
      // The summit and the foot keep their exact height. Between them a ridge varies by 0.92 to
      // 1.08: at ring 3 of a summit 92 high, that is 37.2 to 43.7.
      const fall = ring && ring < RINGS.length - 1 ? (isGully ? 0.8 : 1) * (0.92 + 0.16 * model.random()) : 1;
      return place(
        across + Math.cos(angle) * reach * wide,
        near + Math.sin(angle) * reach * deep,
        height * up * fall,
      );
    }),
  );
  for (let ring = 1; ring < rings.length; ring++)
    for (let side = 0; side < SIDES; side++) {
      const [above, below] = [rings[ring - 1], rings[ring]] as [Point[], Point[]];
      // Corners of one face: a and b on the lower ring, c and d above them. The index wraps, so
      // side 17 joins side 0.
      const [a, b, c, d] = [
        cycle(below, side),
        cycle(below, side + 1),
        cycle(above, side + 1),
        cycle(above, side),
      ];
      const isBehind = Math.cos(start + ((side + 0.5) / SIDES) * 2 * Math.PI) > 0.05;
      const snow = isBehind ? SHADE : SNOW;
      // Some of the slopes between ridges and gullies are bare rock.
      const isBare = side % 2 === 0 && ring > 1 && ring < RINGS.length - 1 && model.random() < 0.55;
      const rock = shaded(model.pick(ROCKS), isBehind ? 0.85 : 1.1);
      model.triangles([...c, ...b, ...a], isBare ? rock : snow);
      // Shares the edge from a to c with the triangle before. In the top ring c and d are the same
      // point, so this one has no area there.
      model.triangles([...d, ...c, ...a], isBare && model.random() < 0.35 ? rock : snow);
    }
  drawWoods(model, [across, near, height, wide, deep]);
}

function place(across: number, near: number, y: number): Point {
  // Turns the plan by 45 degrees without changing lengths: across 10, near 0 becomes x = 7.07, z =
  // -7.07.
  return [(near + across) * Math.SQRT1_2, y, (near - across) * Math.SQRT1_2];
}

function drawWoods(model: Model, [across, near, height, wide, deep]: Summit): void {
  for (let tree = 0; tree < 4 * wide; tree++) {
    // Half a turn only, so the sine is not negative and trees stand on the viewer's side.
    const angle = model.random() * Math.PI;
    // The wave leaves gaps between groves, and across shifts it from summit to summit.
    const isGrove = Math.sin(5 * angle + across) > -0.35;
    if (!isGrove) continue;
    const out = 0.72 + 0.3 * model.random();
    // Drops to 0 at the outer edge: with height 92, out = 0.72 gives 9.9, while out above 1 would
    // go below ground without the clamp.
    const up = Math.max(0, height * 0.5 * (1 - out) * 0.8 - 0.4);
    const [x, y, z] = place(across + Math.cos(angle) * out * wide, near + Math.sin(angle) * out * deep, up);
    const size = 0.8 + 0.6 * model.random();
    model.cylinder([1.05 * size, 0.05], 4.2 * size, model.pick(WOODS), { x, y, z }, 6);
    model.cylinder([0.6 * size, 0.03], 2.3 * size, SNOW, { x, y: y + 2 * size, z }, 6);
  }
}
