import { BLACK, GOLD, material, shaded } from '../../kit/material.ts';
import type { FlatPoint, Model } from '../../kit/model.ts';

const SHELL = material('#fbf8f0', { gloss: 0.6 });
const NAVY = material('#1f3f78', { gloss: 0.6 });
const RADIUS = 0.95;

/** A private jet with engines at the rear and a T-tail. */
export default function jet(model: Model): void {
  const body: FlatPoint[] = [
    [0.02, -6.6],
    [0.36, -5.4],
    [0.78, -3.2],
    [RADIUS, -1],
    [RADIUS, 3],
    [0.78, 4.6],
    [0.42, 5.9],
    [0.02, 6.7],
  ];
  model.lot = 0;
  model.at({ y: 1.8 }, () => {
    model.revolve(body, SHELL, { roll: -Math.PI / 2 }, 36);
    drawWindows(model);
    for (const side of [-1, 1]) model.at({ scale: [1, 1, side] }, () => drawSide(model));
    drawFin(model);
    drawWheels(model);
  });
}

function drawWindows(model: Model): void {
  const cabin = material('#2b4a66', { gloss: 0.8, glow: '#ffc36b', strength: 2 });
  for (const z of [-1, 1]) {
    for (let window = 0; window < 7; window++) {
      model.cushion(
        [0.4, 0.34, 0.06],
        cabin,
        { x: -1.5 + window * 0.7, y: 0.14, z: z * RADIUS * 0.97 },
        0.03,
      );
    }
    model.box([7.4, 0.12, 0.05], GOLD, { x: 0.3, y: -0.2, z: z * RADIUS * 0.98 });
    model.box([7, 0.3, 0.05], NAVY, { x: 0.3, y: -0.56, z: z * RADIUS * 0.85 });
  }
  model.cushion([0.8, 0.42, 1.15], material('#1d3145', { gloss: 0.9 }), { x: 4.5, y: 0.3, roll: -0.4 }, 0.12);
}

/** One side: a wing with its upturned tip, an engine and half a tailplane. */
function drawSide(model: Model): void {
  const lying = -Math.PI / 2 - 0.05;
  const wing: FlatPoint[] = [
    [1.6, 0],
    [-1.6, -6.2],
    [-2.4, -6.2],
    [-1.8, 0],
  ];
  const tail: FlatPoint[] = [
    [-5.9, 0],
    [-6.6, -2.1],
    [-7.2, -2.1],
    [-7.2, 0],
  ];
  model.at({ y: -0.5, tilt: lying }, () => model.slab(wing, 0.16, shaded(SHELL, 0.9)));
  model.at({ y: 2.5, tilt: lying }, () => model.slab(tail, 0.12, SHELL));
  model.slab(
    [
      [-1.6, -0.3],
      [-2.2, 0.7],
      [-2.7, 0.7],
      [-2.4, -0.3],
    ],
    0.1,
    NAVY,
    { z: 6.2 },
  );
  model.at({ x: -3.3, y: 0.45, z: 1.35, roll: -Math.PI / 2 }, () => {
    model.revolve(
      [
        [0.24, -1.2],
        [0.46, -0.6],
        [0.5, 0.6],
        [0.42, 0.8],
      ],
      NAVY,
      {},
      20,
    );
    model.cylinder(0.4, 0.05, BLACK, { y: 0.66 });
  });
  model.box([1, 0.16, 0.8], SHELL, { x: -3.3, y: 0.4, z: 0.85 });
  model.ball(0.11, material('#fff', { glow: '#fff2d2', strength: 3 }), { x: -2.2, y: 0.6, z: 6.2 }, 1);
}

function drawFin(model: Model): void {
  model.slab(
    [
      [-3.9, 0.6],
      [-6, 2.6],
      [-7.3, 2.6],
      [-6.3, 0.2],
    ],
    0.18,
    NAVY,
  );
  model.ball(0.12, material('#ff5040', { glow: '#ff3a28', strength: 3 }), { x: -7, y: 2.7 }, 1);
}

function drawWheels(model: Model): void {
  for (const [x, z] of [
    [4.4, 0],
    [-0.8, 1],
    [-0.8, -1],
  ] as const) {
    model.bar([x, -0.7, z], [x, -1.5, z], 0.07, SHELL, 6);
    model.at({ x, y: -1.5, z, tilt: Math.PI / 2 }, () => model.cylinder(0.3, 0.26, BLACK, { y: -0.13 }, 14));
  }
}
