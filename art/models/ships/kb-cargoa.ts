import { cycle } from '../../kit/lists.ts';
import { material } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { drawBridge, merchantHull } from './merchant.ts';

const BOXES = ['#d8503a', '#2f7fa8', '#f2b634', '#4f9a6a', '#e8e2d4', '#8a5f9c', '#e07a34'];

/** Stacks of colourful containers. */
export default function containerShip(model: Model): void {
  merchantHull(model, 31, 7, material('#2a4a6c', { gloss: 0.3 }));
  drawBridge(model, 3, 5, material('#e07a34'), { x: -11.4, y: 2.2 });
  for (let bay = 0; bay < 6; bay++) {
    for (const row of bay > 4 ? [1] : [0, 1, 2]) {
      const height = 2 + Math.floor(model.random() * 2.6) - (bay === 5 ? 1 : 0);
      for (let tier = 0; tier < height; tier++) {
        const paint = material(cycle(BOXES, Math.floor(model.random() * 20)), {
          pattern: 'seam',
          size: 0.3,
        });
        model.box([2.9, 1.3, 1.62], paint, {
          x: -6.6 + bay * 3.15,
          y: 2.3 + tier * 1.34,
          z: (row - 1) * 1.72,
        });
      }
    }
  }
}
