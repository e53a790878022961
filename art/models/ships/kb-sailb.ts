import { drawHull, type Hull } from '../../kit/hull.ts';
import { cycle } from '../../kit/lists.ts';
import { GOLD, material, WHITE, WOOD } from '../../kit/material.ts';
import type { Model, Point } from '../../kit/model.ts';
import { LAMP } from './merchant.ts';

const HULL: Hull = {
  length: 20,
  beam: 5.2,
  side: 2.4,
  bow: 1.6,
  stern: 0.8,
  bands: [
    { top: 0.2, paint: material('#8f5a3c') },
    { top: 0.6, paint: material('#6b3f28', { pattern: 'plank', size: 0.3 }) },
    { top: 0.74, paint: GOLD },
    { top: 1, paint: material('#8a3f30') },
  ],
  deck: WOOD,
  rail: 0.6,
};
const CANVAS = [material('#fff6e2'), material('#f2e2c0')];

/** Three masts with square sails. */
export default function tallShip(model: Model): void {
  drawHull(model, HULL);
  model.cushion([4.4, 1.7, 4], material('#8a3f30'), { x: -7.4, y: 2 }, 0.15);
  model.box([0.1, 0.7, 3], material('#ffe2a8', { glow: '#ffb84e', strength: 2 }), { x: -9.65, y: 2.7 });
  for (const [x, height] of [
    [5, 12.5],
    [0, 14.5],
    [-5.2, 11.5],
  ] as const) {
    model.cylinder([0.22, 0.09], height, WOOD, { x, y: 1.6 }, 8);
    for (let sail = 0; sail < 3; sail++)
      drawSquareSail(model, x, 4 + (sail * (height - 3.4)) / 3, (height - 4) / 3, 3.3 - sail * 0.7);
    model.quad(
      [x, height + 1.6, 0],
      [x - 1.5, height + 1.5, 0.3],
      [x - 1.5, height + 2.1, 0.3],
      [x, height + 2.1, 0],
      material('#d8342b'),
    );
  }
  model.bar([9, 3.6, 0], [13.2, 5.6, 0], [0.17, 0.07], WOOD, 6);
  model.triangles([12.8, 5.4, 0, 5.2, 5, 0.4, 5.2, 12, 0], WHITE);
  model.ball(0.26, LAMP, { x: -9.9, y: 4.4 }, 1);
  model.light(6, { x: -6, y: 5 }, '#ffc27a', 1);
}

/** Hangs from a yard across the ship, and bulges forwards. */
function drawSquareSail(model: Model, x: number, y: number, height: number, half: number): void {
  model.bar([x + 0.2, y + height, -half - 0.2], [x + 0.2, y + height, half + 0.2], 0.1, WOOD, 6);
  const parts = 6;
  const at = (across: number, up: number): Point => {
    const belly = 1.2 * Math.sin(up * Math.PI * 0.9 + 0.2) * (0.55 + 0.45 * Math.sin(across * Math.PI));
    return [x + 0.25 + belly, y + 0.2 + up * (height - 0.3), (across * 2 - 1) * half * (1.06 - 0.12 * up)];
  };
  for (let column = 0; column < parts; column++) {
    for (let row = 0; row < 4; row++) {
      const [left, right, low, high] = [column / parts, (column + 1) / parts, row / 4, (row + 1) / 4];
      model.quad(at(left, low), at(right, low), at(right, high), at(left, high), cycle(CANVAS, column));
    }
  }
}
