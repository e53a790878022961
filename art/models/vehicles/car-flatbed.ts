import { DARK, material, STEEL, WOOD } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { lorryCab } from '../../kit/van.ts';
import { axle, onStreet, tailLights } from '../../kit/vehicle.ts';

const BLUE = material('#2f5fa8', { gloss: 0.5 });
const BRICK = material('#c9694a', { pattern: 'brick', size: 0.22 });

/** A flatbed lorry with beams, bricks and a cable drum. */
export default function flatbed(model: Model): void {
  onStreet(model, () => {
    model.box([7, 0.3, 1.9], DARK, { y: 0.42 });
    lorryCab(model, BLUE, 3.7);
    model.at({ x: -1, y: 0.95 }, () => {
      model.box([5.6, 0.2, 2.4], WOOD);
      for (const z of [-1.15, 1.15]) model.box([5.6, 0.32, 0.08], BLUE, { y: 0.1, z });
      model.box([0.12, 1.1, 2.3], STEEL, { x: 2.7 });
      for (const [y, count] of [
        [0.22, 4],
        [0.48, 3],
      ] as const) {
        for (let beam = 0; beam < count; beam++) {
          model.box([3.1, 0.22, 0.3], material('#e2b06a'), {
            x: 0.9,
            y,
            z: (beam - (count - 1) / 2) * 0.42 - 0.2,
          });
        }
      }
      model.box([1, 0.75, 1.5], BRICK, { x: -1.5, y: 0.2 });
      model.at({ x: -2.4, y: 0.75, tilt: Math.PI / 2 }, () => {
        model.cylinder(0.3, 1, material('#e0562f'), { y: -0.5 });
        for (const y of [-0.6, 0.5]) model.cylinder(0.55, 0.1, WOOD, { y }, 20);
      });
    });
    for (const x of [-2.7, -1.6, 2.7]) axle(model, x, 2.4, 0.5);
    tailLights(model, -3.82, 0.75, 2);
  });
}
