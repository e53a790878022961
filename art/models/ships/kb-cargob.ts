import { material, shaded } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { drawBridge, merchantHull } from './merchant.ts';

const YELLOW = material('#f2b634');
const COAL = material('#4a4448', { pattern: 'rough' });
const GRAIN = material('#f0cf7c', { pattern: 'rough' });

/** Open holds with grain and ore, between two yellow cranes. */
export default function bulkCarrier(model: Model): void {
  merchantHull(model, 28, 6.6, material('#2f6f54', { gloss: 0.3 }));
  drawBridge(model, 3, 4.8, YELLOW, { x: -10, y: 2.2 });
  for (const [index, x] of [-4.6, 1, 6.6].entries()) {
    model.box([4.2, 0.8, 4.9], material('#c05a40'), { x, y: 2.2 });
    model.box([3.7, 0.1, 4.4], shaded(COAL, 0.6), { x, y: 2.95 });
    model.cylinder([1.8, 0.2], 1, index === 1 ? COAL : GRAIN, { x, y: 2.9, scale: [1, 1, 1.15] }, 14);
  }
  drawCrane(model, { x: -1.8, y: 2.2, turn: 0.5 });
  drawCrane(model, { x: 3.8, y: 2.2, turn: -0.4 });
}

function drawCrane(model: Model, place: Placement): void {
  model.at(place, () => {
    model.cylinder([0.5, 0.42], 4.6, YELLOW, {}, 14);
    model.cushion([1.2, 1.1, 1.1], YELLOW, { y: 4.4 }, 0.15);
    model.bar([0.4, 5, 0], [4.6, 7.6, 0], [0.28, 0.14], YELLOW, 8);
    model.bar([4.6, 7.6, 0], [4.6, 4.8, 0], 0.05, COAL, 4);
    model.box([0.6, 0.6, 0.6], COAL, { x: 4.6, y: 4.3 });
  });
}
