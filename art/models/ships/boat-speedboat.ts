import { drawHull, type Hull } from '../../kit/hull.ts';
import { BLACK, material, STEEL, WHITE } from '../../kit/material.ts';
import type { Model, Point } from '../../kit/model.ts';

const HULL: Hull = {
  length: 7.6,
  beam: 2.7,
  side: 0.85,
  bow: 0.65,
  stern: 0.9,
  bands: [
    { top: 0.55, paint: material('#e2332c', { gloss: 0.7 }) },
    { top: 0.7, paint: WHITE },
    { top: 1, paint: material('#e2332c', { gloss: 0.7 }) },
  ],
  deck: material('#fbf6ea'),
  rail: 0.1,
};
const SEAT = material('#f2b34a');

/** A red boat with a long bow and two engines. */
export default function speedboat(model: Model): void {
  drawHull(model, HULL);
  const glass = material('#6fb4d0', { gloss: 0.9, glow: '#3f6f9c', strength: 0.2 });
  const corner = (x: number, y: number, z: number): Point => [x, y, z];
  model.quad(
    corner(1.1, 0.95, 1),
    corner(1.1, 0.95, -1),
    corner(0.4, 1.65, -0.8),
    corner(0.4, 1.65, 0.8),
    glass,
  );
  for (const side of [-1, 1]) {
    model.quad(
      corner(1.1, 0.95, side),
      corner(-0.5, 0.95, side * 1.1),
      corner(-0.3, 1.4, side * 0.95),
      corner(0.4, 1.65, side * 0.8),
      glass,
    );
    model.cushion([0.6, 0.4, 0.7], SEAT, { x: -0.3, y: 0.8, z: side * 0.5 }, 0.1);
    model.cushion([0.18, 0.6, 0.7], SEAT, { x: -0.65, y: 0.9, z: side * 0.5 }, 0.08);
    model.cushion([0.7, 0.9, 0.5], BLACK, { x: -3.9, y: 0.5, z: side * 0.45 }, 0.15);
    model.box([0.72, 0.14, 0.52], WHITE, { x: -3.9, y: 1.1, z: side * 0.45 });
  }
  model.cushion([0.7, 0.4, 2], SEAT, { x: -2, y: 0.8 }, 0.12);
  model.box([2.4, 0.04, 0.3], material('#e2332c'), { x: 2.2, y: 1.02 });
  for (const z of [-1.15, 1.15]) model.bar([-1.6, 0.9, z], [-1.8, 2.2, z * 0.8], 0.06, STEEL, 6);
  model.bar([-1.8, 2.2, -0.92], [-1.8, 2.2, 0.92], 0.06, STEEL, 6);
  model.ball(0.1, material('#ffffff', { glow: '#fff2d2', strength: 3 }), { x: -1.8, y: 2.3 }, 1);
  for (const [index, z] of [-0.9, -0.3, 0.3, 0.9].entries()) {
    model.ball(
      0.45 - (index % 2) * 0.12,
      material('#f4fbff'),
      { x: -4.7 - (index % 2) * 0.4, y: 0.1, z, scale: [1.4, 0.6, 1] },
      1,
    );
  }
}
