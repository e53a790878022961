import { inRoom } from '../../kit/furnish.ts';
import { material, shaded } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

const FABRIC = material('#2f6f9c');
const SEAT = shaded(FABRIC, 1.25);
const OAK = material('#b9793f');
const YELLOW = material('#f2a83b');
const CORAL = material('#e2604a');
const WIDTH = 2.4;

export default function sofa(model: Model): void {
  inRoom(model, () => {
    for (const x of [-0.32, 0.34]) {
      for (const z of [-1.1, 1.1]) model.cylinder([0.022, 0.035], 0.13, OAK, { x, z }, 8);
    }
    model.cushion([0.84, 0.2, WIDTH], FABRIC, { y: 0.12 }, 0.05);
    model.cushion([0.22, 0.68, WIDTH], FABRIC, { x: -0.33, y: 0.16, roll: 0.08 }, 0.09);
    for (const side of [-1, 1]) model.cushion([0.84, 0.44, 0.2], FABRIC, { y: 0.14, z: side * 1.12 }, 0.09);
    for (const z of [-0.68, 0, 0.68]) {
      model.cushion([0.64, 0.17, 0.67], SEAT, { x: 0.12, y: 0.3, z }, 0.06);
      model.cushion([0.17, 0.42, 0.64], SEAT, { x: -0.16, y: 0.45, z, roll: 0.2 }, 0.07);
    }
    for (const [pillow, z, turn] of [
      [YELLOW, -0.84, 0.45],
      [CORAL, 0.84, -0.45],
    ] as const) {
      model.cushion([0.12, 0.34, 0.36], pillow, { x: 0.06, y: 0.46, z, turn, roll: 0.35 }, 0.06);
    }
  });
}
