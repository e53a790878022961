import { BLACK, type Material, material, STEEL, shaded } from '../../kit/material.ts';
import type { FlatPoint, Model } from '../../kit/model.ts';

const WHITE = material('#f8f6f0', { gloss: 0.5 });
const RED = material('#d8342b', { gloss: 0.5 });
const WING = material('#dfe4e8', { gloss: 0.4 });
const RADIUS = 1.15;

/** An airliner with extended wheels. The game shows it on the runway, at take-off and at landing. */
export default function plane(model: Model): void {
  model.lot = 0;
  model.at({ y: 2.1 }, () => drawPlane(model));
}

/** `paint` is the colour of the airline. */
export function drawPlane(model: Model, paint = RED): void {
  drawBody(model, paint);
  for (const side of [-1, 1]) {
    model.at({ scale: [1, 1, side] }, () => {
      drawWing(model, paint);
      drawEngine(model, paint);
      drawTailplane(model);
    });
  }
  drawFin(model, paint);
  drawWheels(model);
}

function drawBody(model: Model, paint: Material): void {
  const profile: FlatPoint[] = [
    [0.02, -8.5],
    [0.3, -8],
    [0.72, -5.8],
    [RADIUS, -3],
    [RADIUS, 5.2],
    [1.02, 6.7],
    [0.72, 7.8],
    [0.35, 8.35],
    [0.02, 8.5],
  ];
  model.revolve(profile, WHITE, { roll: -Math.PI / 2 }, 40);
  const cabinWindow = material('#2b4a66', { gloss: 0.8, glow: '#ffc36b', strength: 2 });
  for (const side of [-1, 1]) {
    for (let window = 0; window < 16; window++) {
      model.cushion(
        [0.3, 0.36, 0.06],
        cabinWindow,
        { x: -3.6 + window * 0.56, y: 0.16, z: side * 1.12 },
        0.03,
      );
    }
    model.box([11.4, 0.16, 0.05], paint, { x: 0.6, y: -0.24, z: side * 1.13 });
  }
  const cockpit = material('#1d3145', { gloss: 0.9, glow: '#33507a', strength: 0.3 });
  model.cushion([0.8, 0.5, 1.45], cockpit, { x: 6.95, y: 0.32, roll: -0.45 }, 0.12);
}

/** The outline is drawn as seen from above, then laid flat. */
function drawWing(model: Model, paint: Material): void {
  const outline: FlatPoint[] = [
    [2.3, 0],
    [-1.2, -8.4],
    [-2.3, -8.4],
    [-1.7, -3],
    [-1.8, 0],
  ];
  model.at({ y: -0.5, tilt: -Math.PI / 2 - 0.07 }, () => {
    model.slab(outline, 0.2, WING);
    model.slab(
      [
        [-1.15, -3.2],
        [-1.75, -8.2],
        [-2.35, -8.3],
        [-1.75, -3.2],
      ],
      0.24,
      shaded(WING, 0.82),
    );
  });
  model.slab(
    [
      [-0.9, 0],
      [-2.1, 0],
      [-2.5, 1.1],
      [-2, 1.1],
    ],
    0.12,
    paint,
    { y: 0.12, z: 8.35 },
  );
  const lamp = material('#ffffff', { glow: '#fff2d2', strength: 3 });
  model.ball(0.13, lamp, { x: -1.2, y: 0.15, z: 8.4 }, 1);
}

function drawEngine(model: Model, paint: Material): void {
  model.at({ x: 1.5, y: -1.05, z: 3.1, roll: -Math.PI / 2 }, () => {
    model.revolve(
      [
        [0.28, -1.5],
        [0.52, -0.9],
        [0.66, 0.4],
        [0.64, 0.95],
        [0.52, 1],
        [0.5, 0.7],
      ],
      paint,
      {},
      24,
    );
    model.cylinder(0.5, 0.05, BLACK, { y: 0.7 }, 20);
    model.cylinder([0.2, 0.02], 0.3, STEEL, { y: 0.72 }, 12);
  });
}

function drawTailplane(model: Model): void {
  const outline: FlatPoint[] = [
    [-6.3, 0],
    [-7.7, -3.1],
    [-8.4, -3.1],
    [-8, 0],
  ];
  model.at({ y: 0.25, tilt: -Math.PI / 2 - 0.08 }, () => model.slab(outline, 0.16, WING));
}

function drawFin(model: Model, paint: Material): void {
  model.slab(
    [
      [-5.2, 0.7],
      [-7.4, 3.7],
      [-8.6, 3.7],
      [-8.1, 0.3],
    ],
    0.22,
    paint,
  );
  model.slab(
    [
      [-6.2, 1.55],
      [-6.85, 2.4],
      [-8.4, 2.4],
      [-8.28, 1.55],
    ],
    0.25,
    WHITE,
  );
  model.ball(0.14, material('#ff5040', { glow: '#ff3a28', strength: 3 }), { x: -8, y: 3.75 }, 1);
}

function drawWheels(model: Model): void {
  for (const [x, z] of [
    [6, 0],
    [-0.6, 1.2],
    [-0.6, -1.2],
  ] as const) {
    model.bar([x, -0.8, z], [x, -1.7, z], 0.09, STEEL, 6);
    model.at({ x, y: -1.72, z, tilt: Math.PI / 2 }, () =>
      model.cylinder(0.36, 0.34, BLACK, { y: -0.17 }, 14),
    );
  }
}
