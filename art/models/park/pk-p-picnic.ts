import { cycle } from '../../kit/lists.ts';
import { material, WHITE, WOOD } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { parasol } from '../../kit/street.ts';

const FOOD = ['#e8413c', '#ffc62e', '#6fc04a', '#f7e9c8'].map((color) => material(color));

/** A table with two benches, a parasol and food. */
export default function picnic(model: Model): void {
  model.lot = 7;
  model.at({ scale: 2.1 }, () => {
    model.box([4, 0.14, 1.5], WOOD, { y: 1.15 });
    model.box([1.9, 0.05, 1.54], material('#e84a3f', { pattern: 'stripe', size: 0.25 }), { y: 1.3 });
    for (const side of [-1, 1]) {
      model.box([4, 0.12, 0.55], WOOD, { y: 0.62, z: side * 1.5 });
      for (const x of [-1.4, 1.4]) model.bar([x, 0, side * 1.3], [x, 1.15, side * 0.4], 0.09, WOOD, 6);
    }
    for (const x of [-1.4, 1.4]) model.box([0.14, 0.12, 3.2], WOOD, { x, y: 0.55 });
    for (const [plate, [x, z]] of (
      [
        [-1.5, 0.35],
        [-1.4, -0.35],
        [0.5, 0.4],
        [1.5, 0.2],
      ] as const
    ).entries())
      drawPlate(model, plate, { x, y: 1.36, z });
    drawBasket(model, { x: 1.5, y: 1.3, z: -0.3 });
    parasol(model, '#e84a3f', { z: -0.2, scale: [1.15, 1.5, 1.15] });
  });
  model.light(7, { x: 2, y: 5.4, z: 4 }, '#ffc890', 1.3);
}

function drawPlate(model: Model, index: number, place: Placement): void {
  model.at(place, () => {
    model.cylinder(0.27, 0.05, WHITE, {}, 16);
    for (let bite = 0; bite < 3; bite++)
      model.ball(
        0.11,
        cycle(FOOD, index + bite),
        { x: 0.13 * Math.cos(bite * 2), y: 0.1, z: 0.13 * Math.sin(bite * 2) },
        1,
      );
  });
}

function drawBasket(model: Model, place: Placement): void {
  const cane = material('#c98f4a', { pattern: 'slab', size: 0.12 });
  model.at(place, () => {
    model.box([0.7, 0.4, 0.45], cane);
    model.ring(0.32, 0.04, cane, { y: 0.4 });
    model.bar([-0.15, 0.3, 0], [-0.25, 0.85, 0.05], [0.09, 0.05], material('#2f7f4a', { gloss: 0.7 }), 8);
  });
}
