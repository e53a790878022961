import { BLACK, DARK, material, STEEL, shaded } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { headlights, onStreet, tailLights } from '../../kit/vehicle.ts';

const RED = material('#d8402f', { gloss: 0.6 });
const RIM = material('#f7d23e', { gloss: 0.3 });
const GLASS = material('#8fb8c8', { gloss: 0.9, glow: '#ffc877', strength: 0.5 });

export default function tractor(model: Model): void {
  onStreet(model, () => {
    for (const side of [-1, 1]) {
      drawWheel(model, -0.75, side * 0.85, 0.82, 0.42);
      drawWheel(model, 1.25, side * 0.72, 0.5, 0.3);
    }
    model.cushion([1.9, 0.75, 0.85], RED, { x: 0.85, y: 0.75 }, 0.16);
    model.box([0.08, 0.5, 0.6], DARK, { x: 1.82, y: 0.85 });
    model.box([1.3, 0.5, 1], DARK, { x: -0.6, y: 0.6 });
    model.bar([1, 1.4, 0.22], [1, 2.25, 0.22], 0.06, STEEL, 8);
    model.box([1.15, 1.05, 1.15], GLASS, { x: -0.55, y: 1.25 });
    for (const x of [-1.12, 0.02])
      for (const z of [-0.57, 0.57]) model.box([0.09, 1.1, 0.09], RED, { x, y: 1.22, z });
    model.cushion([1.45, 0.16, 1.4], RED, { x: -0.55, y: 2.28 }, 0.07);
    for (const side of [-1, 1])
      model.cushion([1.3, 0.14, 0.46], RED, { x: -0.75, y: 1.6, z: side * 0.86 }, 0.06);
    headlights(model, 1.86, 1.15, 0.5);
    tailLights(model, -1.3, 1.15, 1);
  });
}

function drawWheel(model: Model, x: number, z: number, radius: number, width: number): void {
  model.at({ x, y: radius, z, tilt: Math.PI / 2 }, () => {
    model.cylinder(radius, width, BLACK, { y: -width / 2 }, 24);
    model.cylinder(radius * 0.58, width + 0.05, RIM, { y: -width / 2 - 0.025 }, 16);
    model.cylinder(radius * 0.2, width + 0.1, shaded(RIM, 0.6), { y: -width / 2 - 0.05 }, 8);
  });
}
