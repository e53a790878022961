import { BLACK, DARK, material, STEEL, shaded } from '../../kit/material.ts';
import type { FlatPoint, Model } from '../../kit/model.ts';
import { headlights, sidePane, stripe, tailLights } from '../../kit/vehicle.ts';
import { onWalls } from '../../kit/walls.ts';

/** Slightly shorter than the 10.6 m at which the game couples the cars. */
const LENGTH = 10.3;
const WIDTH = 3;
const HEIGHT = 3.1;
const CREAM = material('#f8efdc', { gloss: 0.5 });
const TEAL = material('#1f7f8c', { gloss: 0.5 });
const ORANGE = material('#f0803a', { gloss: 0.4 });

/** A car of the coast train. `end` is 1 for the front car, -1 for the rear one, and 0 for those between. */
export function trainCar(model: Model, end: 1 | 0 | -1): void {
  model.lot = 1.6;
  drawWheels(model);
  model.at({ y: 0.75, scale: [end || 1, 1, 1] }, () => {
    const nose: FlatPoint[] = end
      ? [
          [2.6, HEIGHT],
          [4.1, 2.3],
          [5, 1.2],
          [LENGTH / 2, 0.3],
        ]
      : [[LENGTH / 2, HEIGHT]];
    const side: FlatPoint[] = [[-LENGTH / 2, 0], [-LENGTH / 2, HEIGHT], ...nose, [LENGTH / 2, 0]];
    model.slab(side, WIDTH, CREAM, {}, 0.2);
    onWalls(model, [LENGTH, WIDTH], (_, wall) => {
      if (wall % 2 === 0) drawSide(model, wall ? -1 : 1, end !== 0);
    });
    model.box([end ? 6.4 : 8.4, 0.14, WIDTH - 0.8], shaded(CREAM, 0.75), { x: end ? -1.3 : 0, y: HEIGHT });
    if (end) drawWindscreen(model);
  });
  if (end > 0) headlights(model, LENGTH / 2 + 0.05, 1.25, 1.9);
  if (end < 0) tailLights(model, -LENGTH / 2 - 0.05, 1.25, 2.1);
}

function drawSide(model: Model, forwards: number, hasNose: boolean): void {
  const length = hasNose ? 7.6 : LENGTH - 0.3;
  const middle = forwards * (hasNose ? -1.2 : 0);
  stripe(model, length, 0.95, TEAL, { x: middle, y: 0.15 });
  stripe(model, length, 0.16, ORANGE, { x: middle, y: 1.12, z: 0.02 });
  const windows = hasNose ? 6 : 8;
  for (let window = 0; window < windows; window++) {
    const x = middle + ((window + 0.5) / windows - 0.5) * length;
    const isDoor = window === 1 || window === windows - 2;
    if (isDoor) stripe(model, 1, 2.2, ORANGE, { x, y: 0.3, z: 0.02 });
    sidePane(model, [isDoor ? 0.7 : 0.95, 0.95], { x, y: 1.45, z: 0.03 }, model.random() < 0.9);
  }
}

function drawWindscreen(model: Model): void {
  const glass = material('#1d3145', { gloss: 0.9, glow: '#33507a', strength: 0.2 });
  const half = WIDTH / 2 - 0.3;
  model.quad([4.2, 2.32, half], [4.2, 2.32, -half], [2.85, 3.06, -half], [2.85, 3.06, half], glass);
  model.box([0.16, 0.4, WIDTH - 0.6], ORANGE, { x: 4.98, y: 0.7 });
}

function drawWheels(model: Model): void {
  model.box([LENGTH - 0.6, 0.4, 2], DARK, { y: 0.5 });
  for (const x of [-3.9, -2.7, 2.7, 3.9]) {
    for (const z of [-1, 1]) {
      model.at({ x, y: 0.48, z, tilt: Math.PI / 2 }, () => {
        model.cylinder(0.46, 0.2, BLACK, { y: -0.1 });
        model.cylinder(0.26, 0.24, STEEL, { y: -0.12 }, 10);
      });
    }
  }
}
