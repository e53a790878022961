import { BLACK, DARK, material, STEEL, WHITE } from '../../kit/material.ts';
import type { FlatPoint, Model } from '../../kit/model.ts';

const YELLOW = material('#ffc62e', { gloss: 0.5 });
const TEAL = material('#1f9aa6', { gloss: 0.5 });
const GLASS = material('#2b4a66', { gloss: 0.8, glow: '#ffc36b', strength: 1.8 });

/** A small plane on two floats, with its wing on top. */
export default function seaplane(model: Model): void {
  model.lot = 0;
  model.at({ y: 2.9 }, () => {
    drawBody(model);
    for (const side of [-1, 1]) model.at({ scale: [1, 1, side] }, () => drawSide(model));
    drawPropeller(model);
  });
}

function drawBody(model: Model): void {
  const profile: FlatPoint[] = [
    [0.02, -5.6],
    [0.3, -5.2],
    [0.62, -3],
    [0.98, -0.6],
    [1, 2.2],
    [0.86, 3.6],
    [0.62, 4.1],
    [0.02, 4.3],
  ];
  model.revolve(profile, YELLOW, { roll: -Math.PI / 2 }, 32);
  model.cushion([3.2, 1, 1.7], YELLOW, { x: 0.7, y: 0.5 }, 0.4);
  model.cushion([0.7, 0.7, 1.4], GLASS, { x: 2.2, y: 0.56, roll: -0.5 }, 0.12);
  for (const z of [-0.87, 0.87]) {
    for (const x of [-0.5, 0.5, 1.5]) model.cushion([0.74, 0.56, 0.08], GLASS, { x, y: 0.6, z }, 0.05);
    model.box([7, 0.3, 0.06], TEAL, { x: -0.4, y: -0.12, z: z * 1.08 });
  }
  model.slab(
    [
      [-3.6, 0.4],
      [-4.8, 2.7],
      [-5.9, 2.7],
      [-5.5, 0.1],
    ],
    0.2,
    TEAL,
  );
  model.ball(0.13, material('#ff5040', { glow: '#ff3a28', strength: 3 }), { x: -5.5, y: 2.8 }, 1);
}

/** One side: a wing with its strut, half a tailplane and a float. */
function drawSide(model: Model): void {
  const lying = -Math.PI / 2 - 0.03;
  const wing: FlatPoint[] = [
    [1.9, 0],
    [1.7, -7],
    [1.1, -7.5],
    [-0.1, -7.3],
    [-0.3, 0],
  ];
  model.at({ y: 1.6, tilt: lying }, () => {
    model.slab(wing, 0.26, YELLOW);
    model.slab(
      [
        [1.8, -5.6],
        [1.7, -7],
        [1.1, -7.5],
        [-0.1, -7.3],
        [-0.2, -5.6],
      ],
      0.3,
      TEAL,
    );
  });
  const tail: FlatPoint[] = [
    [-4.2, 0],
    [-4.6, -2.4],
    [-5.5, -2.4],
    [-5.5, 0],
  ];
  model.at({ y: 0.4, tilt: lying }, () => model.slab(tail, 0.16, YELLOW));
  model.bar([0.9, -0.5, 0.8], [0.9, 1.6, 4.2], 0.1, WHITE, 6);
  model.ball(0.14, material('#fff', { glow: '#fff2d2', strength: 3 }), { x: 0.8, y: 1.8, z: 7.4 }, 1);
  const float: FlatPoint[] = [
    [0.02, -4],
    [0.42, -3.4],
    [0.62, -0.6],
    [0.62, 2.4],
    [0.4, 3.8],
    [0.02, 4.5],
  ];
  model.at({ y: -2.1, z: 1.9 }, () => {
    model.revolve(float, WHITE, { roll: -Math.PI / 2, scale: [0.8, 1, 1] }, 20);
    model.box([5.4, 0.14, 0.5], TEAL, { x: -0.2, y: 0.46 });
  });
  for (const x of [-1.4, 1.8]) model.bar([x, -1.7, 1.9], [x * 0.7, -0.6, 0.5], 0.1, DARK, 6);
}

function drawPropeller(model: Model): void {
  model.at({ x: 4.3, roll: -Math.PI / 2 }, () => model.cylinder([0.34, 0.04], 0.7, STEEL, {}, 14));
  for (const tilt of [0.5, 0.5 + Math.PI / 2])
    model.at({ x: 4.5, tilt }, () => model.box([0.08, 3.1, 0.28], BLACK, { y: -1.55 }));
}
