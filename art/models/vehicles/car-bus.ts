import { BLACK, DARK, material, shaded, WHITE } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { axle, headlights, onStreet, sidePane, stripe, tailLights } from '../../kit/vehicle.ts';
import { onWalls } from '../../kit/walls.ts';

const LENGTH = 8.6;
const WIDTH = 2.35;
const RED = material('#d6392f', { gloss: 0.6 });
const DISPLAY = material('#3a2a14', { glow: '#ffa52a', strength: 1.9 });

export default function bus(model: Model): void {
  onStreet(model, () => drawBus(model));
}

function drawBus(model: Model): void {
  model.cushion([LENGTH, 2.45, WIDTH], RED, { y: 0.35 }, 0.22);
  model.cushion([LENGTH - 0.16, 0.22, WIDTH - 0.12], WHITE, { y: 2.68 }, 0.1);
  model.cushion([1.9, 0.3, 1.5], shaded(WHITE, 0.85), { x: -2.3, y: 2.82 }, 0.08);
  model.cushion([1.2, 0.22, 1.3], shaded(WHITE, 0.85), { x: 1.7, y: 2.82 }, 0.08);
  for (const x of [-2.55, 2.1]) axle(model, x, WIDTH + 0.06);
  onWalls(model, [LENGTH, WIDTH], (_, side) => {
    if (side === 1) drawFront(model);
    else if (side === 3) drawRear(model);
    else drawSide(model, side === 0);
  });
  headlights(model, LENGTH / 2, 0.72, 1.75);
  tailLights(model, -LENGTH / 2, 0.9, 1.95);
}

/** The doors are on the right, towards the pavement. */
function drawSide(model: Model, withDoors: boolean): void {
  stripe(model, LENGTH - 0.5, 0.2, WHITE, { y: 1.08 });
  stripe(model, LENGTH - 0.5, 1.04, BLACK, { y: 1.42 });
  const forwards = withDoors ? 1 : -1;
  for (let bay = 0; bay < 7; bay++) {
    const x = forwards * (-3.42 + bay * 1.14);
    const isDoor = withDoors && (bay === 3 || bay === 6);
    if (!isDoor) {
      sidePane(model, [1, 0.9], { x, y: 1.49 }, true);
      continue;
    }
    stripe(model, 1.12, 2, DARK, { x, y: 0.45, z: 0.02 });
    for (const leaf of [-0.26, 0.26]) sidePane(model, [0.44, 1.78], { x: x + leaf, y: 0.56, z: 0.03 }, true);
  }
}

function drawFront(model: Model): void {
  stripe(model, WIDTH - 0.24, 1.3, BLACK, { y: 1.12 });
  sidePane(model, [WIDTH - 0.36, 0.9], { y: 1.18, z: 0.02 });
  stripe(model, 1.5, 0.26, DISPLAY, { y: 2.12, z: 0.03 });
  stripe(model, WIDTH - 0.3, 0.14, DARK, { y: 0.48 });
  for (const side of [-1, 1])
    model.cushion([0.12, 0.42, 0.2], BLACK, { x: side * 1.3, y: 1.55, z: 0.16 }, 0.05);
}

function drawRear(model: Model): void {
  sidePane(model, [WIDTH - 0.6, 0.8], { y: 1.5 });
  stripe(model, WIDTH - 0.7, 0.5, material('#9c2a24', { pattern: 'siding', size: 0.12 }), { y: 0.62 });
}
