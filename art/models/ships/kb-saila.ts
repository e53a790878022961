import { drawHull, type Hull } from '../../kit/hull.ts';
import { DARK, material, WHITE, WOOD } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { LAMP } from './merchant.ts';
import { sail } from './sails.ts';

const HULL: Hull = {
  length: 17,
  beam: 4,
  side: 1.5,
  bow: 1.3,
  stern: 0.66,
  bands: [
    { top: 0.16, paint: material('#b83a30') },
    { top: 0.84, paint: material('#22444f', { gloss: 0.5 }) },
    { top: 1, paint: material('#e9b53a', { gloss: 0.6 }) },
  ],
  deck: WOOD,
  rail: 0.35,
};
const CANVAS = material('#c9563a');

/** A schooner with two masts and brick-red sails. */
export default function schooner(model: Model): void {
  drawHull(model, HULL);
  for (const [x, height] of [
    [2.4, 12.4],
    [-3.2, 13.6],
  ] as const) {
    model.cylinder([0.17, 0.08], height, WOOD, { x, y: 1 }, 8);
    model.bar([x - 0.1, 2.6, 0], [x - 4.9, 2.9, 0.4], 0.1, WOOD, 6);
    sail(model, [x - 0.2, 2.8, 0], [x - 4.8, 3.1, 0.4], [x - 0.2, height - 0.3, 0], CANVAS);
    model.ball(0.13, LAMP, { x, y: height + 1 }, 1);
  }
  model.bar([7.6, 2.6, 0], [11.4, 3.8, 0], [0.14, 0.06], WOOD, 6);
  sail(model, [11.2, 3.8, 0], [3, 3, 0.3], [2.6, 12, 0], WHITE, 0.9);
  model.cushion([3, 0.8, 2], WHITE, { x: -0.4, y: 1.2 }, 0.15);
  model.cushion([1.6, 0.7, 1.8], DARK, { x: -6, y: 1.2 }, 0.15);
  model.light(5, { x: -5, y: 2.8 }, '#ffc27a', 1);
}
