import { material } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { cornerShop } from './corner-shop.ts';

const TEAL = '#2f8f86';

export default function coffeeBar(model: Model): void {
  cornerShop(model, {
    wall: material('#e6cfa8', { pattern: 'brick', size: 0.36 }),
    front: material('#7a4a32'),
    cloth: TEAL,
    parasols: [TEAL, '#c8553d'],
    goods: ['#7a4a32', '#f7efe0', '#b9713a', '#e8b86a'],
    drawSign: drawCup,
  });
}

function drawCup(model: Model): void {
  model.revolve(
    [
      [0.01, -1],
      [0.75, -1],
      [1.05, 0.5],
      [1.1, 0.55],
      [0.95, 0.5],
      [0.01, 0.4],
    ],
    material('#fdf6e6', { glow: '#ffd28a', strength: 0.7 }),
  );
  model.revolve(
    [
      [0.01, -1.15],
      [1.4, -1],
      [1.45, -0.9],
      [0.01, -1],
    ],
    material(TEAL),
  );
  const steam = material('#ffffff', { glow: '#ffe2b0', strength: 0.9 });
  for (const x of [-0.4, 0, 0.4]) {
    for (let puff = 0; puff < 5; puff++) {
      const sway = 0.12 * Math.sin(puff * 1.4 + Math.abs(x) * 3) * (x < 0 ? -1 : 1);
      model.ball(0.13, steam, { x: x + sway, y: 0.9 + puff * 0.22 }, 1);
    }
  }
}
