import { planter } from '../../kit/garden.ts';
import { DARK, material, STEEL, WHITE } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { bench, paving, streetLamp } from '../../kit/street.ts';

const RED = material('#d6392f', { gloss: 0.4 });
const PANE = material('#a8dce8', { gloss: 0.8, glow: '#ffcf8a', strength: 0.7 });
const POSTER = material('#ffd24a', { glow: '#ffcf5a', strength: 1.7 });

/** A glass shelter with a lit poster and a bus sign. */
export default function busStop(model: Model): void {
  paving(model, [15.6, 15.6]);
  model.at({ x: -0.6, y: 0.16, z: 1.4 }, () => {
    for (const x of [-4.6, 0, 4.6]) {
      for (const z of [-1.6, 1.4]) model.box([0.26, 4.2, 0.26], DARK, { x, z });
    }
    model.box([9, 2.9, 0.1], PANE, { y: 0.7, z: -1.6 });
    model.box([0.1, 2.9, 2.8], PANE, { x: -4.6, y: 0.7 });
    model.box([0.4, 3.1, 2.2], POSTER, { x: 4.6, y: 0.6, z: -0.1 });
    model.box([0.5, 1.3, 1.3], RED, { x: 4.6, y: 1.5, z: -0.1 });
    model.cushion([10.6, 0.5, 4.6], RED, { y: 4.2 }, 0.2);
    model.box([9.6, 0.1, 3.8], material('#fff2d2', { glow: '#ffd28a', strength: 2 }), { y: 4.1 });
    for (const x of [-2.6, 1.4]) bench(model, { x, z: -0.7, scale: 1.3 });
    model.light(8, { y: 3.4, z: 1.4 }, '#ffc070', 1.4);
  });
  drawSign(model);
  streetLamp(model, { x: -6.8, z: 6.8 });
  for (const x of [-5.4, -2.2]) planter(model, { x, z: -5.6, scale: 1.2 });
  model.cylinder([0.6, 0.7], 1.3, STEEL, { x: 3.6, z: 5.4 }, 12);
}

function drawSign(model: Model): void {
  model.at({ x: 6.6, z: 6 }, () => {
    model.cylinder(0.16, 6.4, STEEL, {}, 8);
    model.at({ y: 6.2, turn: Math.PI / 4 }, () => {
      model.at({ z: -0.15, tilt: Math.PI / 2 }, () =>
        model.cylinder(1.5, 0.3, material('#2f6fc0', { glow: '#3f8fe8', strength: 0.7 }), {}, 28),
      );
      model.cushion([1.7, 1.05, 0.44], WHITE, { y: -0.5 }, 0.15);
      for (const x of [-0.5, 0, 0.5]) model.box([0.38, 0.4, 0.48], DARK, { x, y: -0.05 });
    });
  });
}
