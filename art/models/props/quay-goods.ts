/*
 * Arranges crates, barrels, nets and a bollard as separate groups on the quay. The helpers take a
 * placement and draw in local coordinates, so a whole object can be moved or turned by its call
 * alone. For crates and barrels the call also passes an index, not a material, which picks from
 * the lists built once when the module loads.
 */
import { cycle } from '../../kit/lists.ts';
import { DARK, material, STEEL, shaded, WOOD } from '../../kit/material.ts';
import type { FlatPoint, Model, Placement } from '../../kit/model.ts';
import { tube } from '../../kit/tube.ts';

const WOODS = ['#c98f52', '#b87a44', '#d9a566'].map((color) =>
  material(color, { pattern: 'plank', size: 0.45 }),
);
const BARRELS = ['#2f8f9a', '#d8553c', '#e8b23c'].map((color) => material(color, { gloss: 0.3 }));
const ROPE = material('#e2c688');
const NET = material('#3f8f86', { pattern: 'lawn', size: 0.5 });

/** Crates, barrels, a heap of nets and a coil of rope. */
export default function quayGoods(model: Model): void {
  drawCrate(model, 2.8, 0, { x: -3.6, z: -3.6, turn: 0.1 });
  drawCrate(model, 2.4, 1, { x: -0.6, z: -4.2, turn: -0.15 });
  // Stands on the first crate, so its y of 2.8 must equal that crate's size.
  drawCrate(model, 2, 2, { x: -3.4, y: 2.8, z: -3.5, turn: 0.5 });
  drawCrate(model, 1.7, 0, { x: -4.6, z: -0.6, turn: 0.35 });
  for (const [paint, x, z] of [
    [0, 3.2, -3.4],
    [1, 4.8, -2.6],
    [2, 3.8, -1.4],
  ] as const)
    drawBarrel(model, paint, { x, z });
  model.at({ x: -2.2, z: 3.2 }, () => {
    model.ball(2, NET, { scale: [1.25, 0.5, 1] });
    for (const [x, z] of [
      [-1.4, 0.9],
      [0.2, 1.7],
      [1.6, 0.8],
    ] as const)
      model.ball(0.4, BARRELS[1] ?? NET, { x, y: 0.5, z }, 1);
  });
  drawBollard(model, { x: 3.6, z: 3.4 });
}

function drawCrate(model: Model, size: number, wood: number, place: Placement): void {
  const planks = cycle(WOODS, wood);
  // The frame takes its colour from the planks, darkened to 0.72, so a new wood needs no second
  // colour.
  const edge = shaded(planks, 0.72);
  model.at(place, () => {
    model.box([size, size, size], planks);
    const half = size / 2;
    for (const x of [-half, half])
      for (const z of [-half, half]) model.box([0.26, size, 0.26], edge, { x, z });
    for (const y of [0, size - 0.24])
      for (const side of [-half, half]) {
        // Edges are 0.26 high and the upper ones start at size - 0.24, so they rise 0.02 above the
        // lid.
        model.box([size, 0.26, 0.24], edge, { y, z: side });
        model.box([0.24, 0.26, size], edge, { y, x: side });
      }
  });
}

function drawBarrel(model: Model, paint: number, place: Placement): void {
  const staves: FlatPoint[] = [
    [0.62, 0],
    [0.82, 0.95],
    [0.62, 1.9],
    [0.01, 1.9],
  ];
  model.at(place, () => {
    model.revolve(staves, cycle(BARRELS, paint), {}, 18);
    // Hoops of 0.79 lie between the 0.62 of the barrel's ends and the 0.82 of its middle.
    for (const y of [0.4, 1.35]) model.cylinder(0.79, 0.14, STEEL, { y }, 18);
    model.cylinder(0.5, 0.06, WOOD, { y: 1.88 }, 14);
  });
}

function drawBollard(model: Model, place: Placement): void {
  model.at(place, () => {
    model.cylinder([0.6, 0.45], 1.5, DARK, {}, 14);
    model.cylinder(0.75, 0.4, DARK, { y: 1.4 }, 14);
    // The index widens each higher coil by 0.06: 0.75, 0.81, 0.87.
    for (const [turn, y] of [0.2, 0.5, 0.8].entries())
      model.ring(0.75 + 0.06 * turn, 0.16, ROPE, { y, tilt: Math.PI / 2 });
    // The loose end starts beside the coils at height 0.3 and then runs along the ground.
    tube(
      model,
      [
        [0.7, 0.3, 0],
        [1.5, 0.14, 0.8],
        [0.9, 0.14, 2],
        [-0.4, 0.14, 1.7],
        [-1.4, 0.14, 2.3],
      ],
      0.15,
      ROPE,
    );
  });
}
