/*
 * A low outline goes to parkedCar, and the callback lays stripes and a rear wing over it. The
 * stripe pieces copy the slopes of that outline, so a new outline needs new rolls.
 */
import { DARK, material, WHITE } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { parkedCar } from './parked-car.ts';

const PAINT = material('#ff7a1f', { gloss: 0.9 });

/** A low car with two white stripes. */
export default function sportsCar(model: Model): void {
  const shape = {
    half: 1.28,
    top: [
      [-1.28, 0.46],
      [-1.22, 0.62],
      [-0.9, 0.64],
      [0.55, 0.6],
      [1.16, 0.48],
      [1.28, 0.38],
    ],
    windows: [-0.98, -0.5, 0.06, 0.55],
    shoulder: 0.62,
    roof: 0.96,
    posts: [0.36],
    doors: [-0.3, 0.42],
  } as const;
  parkedCar(model, PAINT, shape, () => {
    for (const z of [-0.13, 0.13]) {
      // The bonnet falls 0.12 over 0.61, an angle of about -0.19. The roof piece lies flat, and
      // the tail piece follows a gentle rise of 0.06.
      model.box([0.62, 0.012, 0.13], WHITE, { x: 0.86, y: 0.55, z, roll: -0.19 });
      model.box([0.66, 0.012, 0.13], WHITE, { x: -0.22, y: 0.969, z });
      model.box([0.28, 0.012, 0.13], WHITE, { x: -1.09, y: 0.635, z, roll: 0.06 });
    }
    for (const z of [-0.42, 0.42]) model.box([0.05, 0.14, 0.04], DARK, { x: -1.14, y: 0.62, z });
    // The wing starts at 0.76, where the struts end: 0.62 + 0.14.
    model.cushion([0.22, 0.035, 1.12], PAINT, { x: -1.16, y: 0.76, roll: 0.1 }, 0.015);
  });
}
