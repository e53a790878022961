import { DARK, material, STEEL, WHITE } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { airConditioner } from '../../kit/rooftop.ts';
import { streetLamp } from '../../kit/street.ts';
import { axle } from '../../kit/vehicle.ts';
import { drawHall, drawJetBridge, ORANGE } from './airport.ts';

const BAGS = ['#a0603a', '#3f7fc0', '#d8483e', '#4f9a64'].map((color) => material(color));

/** A wing of the airport with two gates. Several in a row form a continuous building. */
export default function concourse(model: Model): void {
  model.at({ z: -9 }, () =>
    drawHall(model, { length: 45, depth: 13, floors: 2, crests: [1.9, 1.9, 1.9, 1.9] }),
  );
  for (const x of [-8.5, 15.5]) drawJetBridge(model, 10, { x, z: -2.6 });
  for (const x of [-20, -2, 4]) {
    airConditioner(model, { x, z: -0.4 });
    streetLamp(model, { x: x + 2, z: 1 }, 5);
  }
  drawTug(model, { x: -17, z: 4, turn: 0.3 });
  drawTug(model, { x: 6, z: 5, turn: -0.25 });
}

/** A tug that pulls two luggage carts towards +x. */
function drawTug(model: Model, place: Placement): void {
  model.at({ ...place, scale: 1.5 }, () => {
    model.cushion([1.9, 0.8, 1.2], ORANGE, { y: 0.3 }, 0.12);
    model.box([0.1, 1.1, 1], DARK, { x: 0.1, y: 1 });
    model.box([1.2, 0.1, 1.2], WHITE, { x: -0.3, y: 2 });
    for (const x of [-0.6, 0.6]) axle(model, x, 1.2, 0.28);
    for (const cart of [0, 1]) {
      const x = -2.3 - 2.2 * cart;
      model.box([1.9, 0.16, 1.1], STEEL, { x, y: 0.4 });
      for (const wheel of [-0.6, 0.6]) axle(model, x + wheel, 1.1, 0.2);
      for (let bag = 0; bag < 4; bag++)
        model.box([0.42, 0.5 + 0.3 * model.random(), 0.8], model.pick(BAGS), {
          x: x - 0.69 + 0.46 * bag,
          y: 0.56,
        });
    }
  });
}
