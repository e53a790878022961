import { pool } from '../../kit/garden.ts';
import { drawHull, type Hull } from '../../kit/hull.ts';
import { DARK, material, STEEL, WHITE } from '../../kit/material.ts';
import type { FlatPoint, Model } from '../../kit/model.ts';
import { onWalls, wallWindow } from '../../kit/walls.ts';
import { LAMP } from './merchant.ts';

const HULL: Hull = {
  length: 38,
  beam: 8,
  side: 2.8,
  bow: 2.2,
  stern: 0.84,
  bands: [
    { top: 0.16, paint: material('#b83a30') },
    { top: 0.7, paint: material('#1f3f68', { gloss: 0.5 }) },
    { top: 0.76, paint: material('#f2c04a') },
    { top: 1, paint: WHITE },
  ],
  deck: material('#c08a52', { pattern: 'plank', size: 0.4 }),
  rail: 0.3,
};
const RED = material('#d8402f', { gloss: 0.4 });

/** Four decks of lit cabins, with two red funnels and a pool. */
export default function cruiseLiner(model: Model): void {
  drawHull(model, HULL);
  let y = 2.5;
  for (const [length, width, x] of [
    [27, 7, -1.4],
    [24, 6.6, -1.8],
    [20, 6.1, -2.2],
    [12, 5.4, 0.6],
  ] as const) {
    drawDeck(model, [length, width], x, y);
    y += 1.75;
  }
  for (const x of [-4.6, 0.8]) {
    model.at({ x, y: x < 0 ? y - 1.75 : y, roll: 0.16 }, () => {
      model.cylinder([1.2, 1], 3.6, RED, { scale: [1.3, 1, 0.85] }, 24);
      model.cylinder([1.1, 1.02], 0.6, DARK, { y: 3.5, scale: [1.3, 1, 0.85] }, 24);
    });
  }
  pool(model, [2.6, 2.2], { x: -9.6, y: y - 1.7 });
  model.cylinder([0.14, 0.06], 4, STEEL, { x: 5, y }, 6);
  model.ball(0.2, LAMP, { x: 5, y: y + 4 }, 1);
}

function drawDeck(model: Model, size: FlatPoint, x: number, y: number): void {
  model.at({ x, y }, () => {
    model.box([size[0], 1.6, size[1]], WHITE);
    onWalls(model, size, (length) => {
      const count = Math.round(length / 0.95);
      for (let window = 0; window < count; window++) {
        wallWindow(
          model,
          [0.5, 0.75],
          { x: ((window + 0.5) / count - 0.5) * length, y: 0.45 },
          { bars: 0, frameWidth: 0.05, lit: 0.85 },
        );
      }
    });
    model.box([size[0] + 0.7, 0.16, size[1] + 0.7], WHITE, { y: 1.6 });
    if (size[1] < 6.9) return;
    for (let boat = 0; boat < 6; boat++) {
      for (const z of [-1, 1])
        model.cushion([2, 0.6, 0.7], material('#f08a2c'), { x: -8 + boat * 3.1, y: 1.7, z: z * 3.5 }, 0.3);
    }
  });
}
