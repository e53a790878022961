import { BLACK, DARK, material, STEEL, WHITE } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { axle, headlights, onStreet, sidePane, stripe, tailLights } from '../../kit/vehicle.ts';
import { onWalls } from '../../kit/walls.ts';

const LENGTH = 7.8;
const WIDTH = 2.4;
const CAB = 2.5;
const BODY = LENGTH - CAB - 0.1;
const RED = material('#d3271f', { gloss: 0.7 });
const YELLOW = material('#f6c92e');
const SHUTTER = material('#c9d0d6', { pattern: 'siding', size: 0.16, gloss: 0.4 });

export default function fireTruck(model: Model): void {
  onStreet(model, () => drawTruck(model));
}

function drawTruck(model: Model): void {
  model.box([LENGTH - 0.3, 0.3, WIDTH - 0.5], BLACK, { y: 0.4 });
  model.at({ x: LENGTH / 2 - CAB / 2 }, () => drawCab(model));
  model.at({ x: -LENGTH / 2 + BODY / 2 }, () => drawBody(model));
  model.at({ y: 2.75 }, () => drawLadder(model));
  for (const x of [-2.5, -1.35, 2.5]) axle(model, x, WIDTH + 0.06, 0.5);
  headlights(model, LENGTH / 2 + 0.02, 0.85, 1.75);
  tailLights(model, -LENGTH / 2, 0.95, 2);
  model.box([0.3, 0.3, WIDTH + 0.06], STEEL, { x: LENGTH / 2 + 0.08, y: 0.42 });
}

function drawCab(model: Model): void {
  model.cushion([CAB, 2.15, WIDTH], RED, { y: 0.5 }, 0.18);
  model.cushion([CAB - 0.3, 0.14, WIDTH - 0.2], WHITE, { y: 2.58 }, 0.06);
  onWalls(model, [CAB, WIDTH], (length, side) => {
    if (side === 3) return;
    const panes = side === 1 ? [0] : [-0.56, 0.56];
    for (const x of panes) sidePane(model, [side === 1 ? length - 0.3 : 0.92, 0.84], { x, y: 1.55 });
    stripe(model, length - 0.3, 0.24, YELLOW, { y: 1.16 });
  });
  for (const [z, color, glow] of [
    [-0.55, '#3f7bff', '#3d78ff'],
    [0.55, '#ff4338', '#ff3020'],
  ] as const) {
    model.cushion([0.42, 0.3, 0.92], material(color, { glow, strength: 2.4 }), { x: 0.3, y: 2.7, z }, 0.1);
  }
}

/** Shutters on both sides, and hoses and a pump panel at the back. */
function drawBody(model: Model): void {
  model.cushion([BODY, 2.15, WIDTH], RED, { y: 0.55 }, 0.06);
  model.box([BODY - 0.1, 0.08, WIDTH - 0.1], material('#8f989f', { pattern: 'slab', size: 0.4 }), {
    y: 2.68,
  });
  onWalls(model, [BODY, WIDTH], (length, side) => {
    if (side === 1) return;
    if (side === 3) {
      stripe(model, length - 0.5, 1.4, SHUTTER, { y: 1.1 });
      return;
    }
    const forwards = side === 0 ? 1 : -1;
    for (const [x, bottom] of [
      [-1.75, 1.3],
      [-0.55, 1.3],
      [0.6, 0.85],
      [1.75, 0.85],
    ] as const) {
      stripe(model, 1.02, 2.5 - bottom, SHUTTER, { x: x * forwards, y: bottom, z: 0.02 });
    }
    stripe(model, length, 0.16, YELLOW, { y: 1.1, z: 0.01 });
  });
}

/** A ladder on a turntable. It extends over the cab. */
function drawLadder(model: Model): void {
  model.cylinder(0.62, 0.3, DARK, { x: -2.6 }, 20);
  model.cushion([0.7, 0.55, 0.9], RED, { x: -2.7, y: 0.25 }, 0.1);
  model.at({ x: -2.9, y: 0.62, roll: 0.05 }, () => {
    const length = 6.5;
    for (const side of [-1, 1]) {
      for (const y of [0, 0.3]) model.box([length, 0.1, 0.1], WHITE, { x: length / 2, y, z: side * 0.42 });
    }
    for (let rung = 0; rung < 15; rung++) {
      const x = 0.2 + rung * 0.435;
      model.box([0.11, 0.08, 0.84], STEEL, { x, y: 0.02 });
      for (const side of [-1, 1]) model.box([0.07, 0.3, 0.07], WHITE, { x, z: side * 0.42 });
    }
    model.box([0.55, 0.5, 1.1], YELLOW, { x: length + 0.1, y: -0.1 });
  });
}
