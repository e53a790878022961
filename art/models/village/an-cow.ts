import type { View } from '../../catalogue.ts';
import { eyes, fourLegs, neck, onMeadow, PINK } from '../../kit/herd.ts';
import { GOLD, material } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

const HIDE = material('#fbf6ee');
const PATCH = material('#6b3f2c');
const HORN = material('#e9d7ae');

/** White with brown patches and a bell. */
export default function cow(model: Model, view: View): void {
  onMeadow(model, view, (bearing) => {
    fourLegs(model, HIDE, { height: 0.68, apart: [1.15, 0.46], thick: 0.1 }, bearing);
    model.cushion([1.75, 0.82, 0.8], HIDE, { y: 0.6 }, 0.34);
    for (const [x, y, z, size] of [
      [-0.5, 1.2, 0.16, 0.36],
      [0.25, 1.22, -0.2, 0.34],
      [0.1, 0.95, 0.33, 0.24],
      [-0.72, 0.95, -0.22, 0.28],
    ] as const)
      model.ball(size, PATCH, { x, y, z, scale: [1.1, 0.68, 0.68] });
    model.ball(0.19, PINK, { x: -0.35, y: 0.6, scale: [1.2, 0.8, 1] }, 1);
    model.bar([-0.86, 1.28, 0], [-1.02, 0.62, 0], [0.045, 0.03], HIDE, 5);
    model.ball(0.08, PATCH, { x: -1.02, y: 0.55, scale: [0.8, 1.5, 0.8] }, 1);
    neck(model, HIDE, { x: 0.72, y: 1.12 }, [0.5, 0.25], 1.25, bearing, () => drawHead(model));
  });
}

function drawHead(model: Model): void {
  model.cushion([0.56, 0.4, 0.38], PATCH, { x: 0.12, y: -0.16 }, 0.15);
  model.box([0.5, 0.06, 0.13], HIDE, { x: 0.13, y: 0.21 });
  model.cushion([0.24, 0.3, 0.36], PINK, { x: 0.4, y: -0.18 }, 0.12);
  eyes(model, 0.2, 0.1, 0.39);
  for (const side of [-1, 1]) {
    model.ball(0.13, PATCH, { x: -0.08, y: 0.12, z: side * 0.3, scale: [0.7, 0.55, 1.2] }, 1);
    model.bar([-0.05, 0.2, side * 0.13], [0, 0.42, side * 0.24], [0.05, 0.015], HORN, 6);
  }
  model.ball(0.1, GOLD, { x: -0.05, y: -0.34 }, 1);
}
