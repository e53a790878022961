import { drawHull, type Hull, railHeight } from '../../kit/hull.ts';
import { BLACK, DARK, material, STEEL, WHITE } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { onWalls, wallWindow } from '../../kit/walls.ts';

const ORANGE = material('#e2622b', { gloss: 0.2 });
const HULL: Hull = {
  length: 11,
  beam: 4.9,
  side: 1.35,
  bow: 1.6,
  stern: 0.78,
  bands: [
    { top: 0.2, paint: material('#a53325') },
    { top: 0.8, paint: material('#233a54', { gloss: 0.3 }) },
    { top: 1, paint: WHITE },
  ],
  deck: material('#8f5a3c', { pattern: 'plank', size: 0.4 }),
  rail: 0.55,
};

export default function tug(model: Model): void {
  drawHull(model, HULL);
  drawTyres(model);
  model.at({ x: 1, y: 0.85 }, () => drawHouse(model));
  model.at({ x: -1.35, y: 0.85 }, () => drawFunnel(model));
  model.at({ x: -3.6, y: 0.8 }, () => drawWinch(model));
  model.light(5, { x: -3.2, y: 3.6 }, '#ffc27a', 1.2);
  model.light(4, { x: 4, y: 3.4 }, '#ffc27a', 0.9);
}

/** Old tyres along both sides, and a thick fender around the bow. */
function drawTyres(model: Model): void {
  for (const side of [-1, 1]) {
    for (let tyre = 0; tyre < 6; tyre++) {
      const part = 0.1 + tyre * 0.115;
      const x = HULL.length * (part - 0.5);
      const z = side * (2.3 - (part < 0.2 ? 0.18 : 0));
      model.ring(0.36, 0.15, BLACK, { x, y: railHeight(HULL, part) * 0.62, z });
    }
  }
  for (let piece = -5; piece <= 5; piece++) {
    const z = piece * 0.2;
    const x = 5.35 - Math.abs(piece) ** 1.9 * 0.045;
    model.ball(0.27, BLACK, { x, y: 2.35 - Math.abs(piece) * 0.06, z }, 1);
  }
}

function drawHouse(model: Model): void {
  model.cushion([4, 1.75, 3], WHITE, {}, 0.12);
  onWalls(model, [4, 3], (length) => {
    for (const x of [-length / 3.6, 0, length / 3.6])
      wallWindow(model, [0.55, 0.55], { x, y: 0.8 }, { bars: 0, lit: 0.9 });
  });
  model.cushion([4.3, 0.14, 3.3], ORANGE, { y: 1.72 }, 0.05);
  model.at({ x: 0.5, y: 1.86 }, () => {
    model.cushion([2.3, 1.65, 2.3], WHITE, {}, 0.12);
    onWalls(model, [2.3, 2.3], (length) => {
      for (const x of [-length / 3.2, 0, length / 3.2])
        wallWindow(model, [0.56, 0.78], { x, y: 0.62 }, { bars: 0, lit: 1 });
    });
    model.cushion([2.8, 0.2, 2.8], ORANGE, { y: 1.62 }, 0.07);
    model.at({ x: -0.3, y: 1.8 }, () => drawMast(model));
  });
}

function drawMast(model: Model): void {
  const lamp = material('#fff4d8', { glow: '#ffe9bd', strength: 3 });
  model.cylinder([0.1, 0.06], 2.5, DARK, {}, 6);
  model.box([0.1, 0.1, 1.3], DARK, { y: 1.5 });
  for (const [y, z] of [
    [2.5, 0],
    [1.7, -0.6],
    [1.7, 0.6],
  ] as const)
    model.ball(0.14, lamp, { y, z }, 1);
  model.cushion([0.2, 0.2, 1.1], WHITE, { x: 0.6, y: 0.2 }, 0.05);
  model.ball(0.22, STEEL, { x: 1.1, y: 0.25, z: 0.8 }, 1);
}

function drawFunnel(model: Model): void {
  for (const z of [-0.85, 0.85]) {
    model.cylinder([0.5, 0.44], 2.2, ORANGE, { z }, 20);
    model.cylinder(0.47, 0.45, WHITE, { y: 1.3, z }, 20);
    model.cylinder([0.46, 0.44], 0.4, BLACK, { y: 2.15, z }, 20);
  }
}

function drawWinch(model: Model): void {
  model.at({ tilt: Math.PI / 2 }, () =>
    model.cylinder(0.42, 1.5, material('#d9b36a'), { y: -0.75, z: -0.55 }, 16),
  );
  for (const z of [-0.85, 0.85]) model.box([0.9, 1, 0.16], ORANGE, { z });
  model.bar([-0.9, 0, -0.9], [-0.9, 1, -0.9], 0.14, DARK);
  model.bar([-0.9, 0, 0.9], [-0.9, 1, 0.9], 0.14, DARK);
  model.bar([-0.9, 0.9, -0.9], [-0.9, 0.9, 0.9], 0.1, DARK);
}
