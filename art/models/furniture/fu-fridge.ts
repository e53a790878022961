import { inRoom } from '../../kit/furnish.ts';
import { cycle } from '../../kit/lists.ts';
import { BLACK, material, painted, STEEL } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

const BODY = painted(material('#d8dee2', { gloss: 0.5 }));
const DOOR = painted(material('#e6ebee', { gloss: 0.6 }));
const NOTES = ['#ffd23f', '#ff7aa0', '#7fd06a', '#7fc8ff'];

/** Two steel doors with notes, magnets and an ice dispenser. */
export default function fridge(model: Model): void {
  inRoom(model, () => {
    model.cushion([0.66, 1.8, 0.82], BODY, { y: 0.05 }, 0.04);
    model.box([0.6, 0.06, 0.78], BLACK);
    drawBack(model);
    for (const z of [-0.205, 0.205]) {
      model.cushion([0.05, 1.1, 0.395], DOOR, { x: 0.33, y: 0.72, z }, 0.02);
      model.cylinder(0.014, 0.6, STEEL, { x: 0.39, y: 0.95, z: z * 0.2 }, 6);
    }
    model.cushion([0.05, 0.58, 0.8], DOOR, { x: 0.33, y: 0.11 }, 0.02);
    model.box([0.03, 0.022, 0.5], STEEL, { x: 0.38, y: 0.6 });
    model.box([0.02, 0.28, 0.18], material('#2a3644', { glow: '#5fc8ff', strength: 0.8 }), {
      x: 0.36,
      y: 1.2,
      z: 0.22,
    });
    for (const [index, y] of [1.5, 1.34, 1.2, 1.04].entries()) {
      model.box([0.012, 0.1, 0.1], material(cycle(NOTES, index)), {
        x: 0.362,
        y,
        z: -0.28 + (index % 2) * 0.14,
        tilt: 0.1 - index * 0.08,
      });
    }
  });
}

/** The condenser coil and the compressor. */
function drawBack(model: Model): void {
  model.box([0.01, 1.24, 0.64], material('#aeb4b8'), { x: -0.334, y: 0.5 });
  for (let turn = 0; turn < 12; turn++) {
    const y = 0.56 + turn * 0.1;
    model.bar([-0.355, y, -0.28], [-0.355, y, 0.28], 0.013, BLACK, 6);
    if (turn < 11)
      model.bar(
        [-0.355, y, turn % 2 ? 0.28 : -0.28],
        [-0.355, y + 0.1, turn % 2 ? 0.28 : -0.28],
        0.013,
        BLACK,
        6,
      );
  }
  model.box([0.02, 0.32, 0.6], BLACK, { x: -0.335, y: 0.12 });
  for (let slat = 0; slat < 5; slat++)
    model.box([0.02, 0.02, 0.48], STEEL, { x: -0.342, y: 0.17 + slat * 0.05 });
}
