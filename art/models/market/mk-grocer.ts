/*
 * Stocks a green stall with fruit and tins: marketStall draws the structure and counter, then
 * calls back for the apple on the roof and for the piles and tin tower on the floor.
 */
import type { View } from '../../catalogue.ts';
import { cycle } from '../../kit/lists.ts';
import { material, WHITE, WOOD } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { goods } from './goods.ts';
import { marketStall } from './stall.ts';

const APPLE = material('#e8283a', { gloss: 0.6, glow: '#f0304a', strength: 0.35 });
const TINS = ['#e8413c', '#3f9fd0', '#ffc62e', '#5fb04a'].map((color) => material(color, { gloss: 0.4 }));

/** Fruit, a tower of tins, and a bitten apple on the roof. */
export default function grocer(model: Model, view: View): void {
  marketStall(model, view, {
    wood: material('#4f8a5a', { pattern: 'plank', size: 0.5 }),
    goods: ['fruit', 'veg', 'fruit'],
    drawSign: () => drawApple(model),
    drawGround: () => {
      goods(model, 'fruit', { x: -4.4, y: 0.35, z: 5.2 });
      goods(model, 'fruit', { x: -0.6, y: 0.35, z: 5.3, turn: 0.1 });
      for (let tin = 0; tin < 10; tin++) {
        // The rows hold 4, 3, 2 and 1 tins, and subtracting a row's first tin gives the column.
        // Tin 8 is in row 2, column 1, so it stands at x 4.4 + 0.5 * 1.05 = 4.925 and y 2.65.
        const row = tin < 4 ? 0 : tin < 7 ? 1 : tin < 9 ? 2 : 3;
        const column = tin - ([0, 4, 7, 9][row] ?? 0);
        const place = { x: 4.4 + (column - (3 - row) / 2) * 1.05, y: 0.35 + row * 1.15, z: 5.2 };
        model.cylinder(0.5, 1.1, cycle(TINS, tin + row), place, 16);
        // The label is 0.02 wider than the tin, otherwise it would be hidden inside.
        model.cylinder(0.52, 0.35, WHITE, { ...place, y: place.y + 0.4 }, 16);
      }
    },
  });
}

function drawApple(model: Model): void {
  // The two overlapping balls leave a notch at about y 2.99, and the stem starts below it, at 2.8.
  for (const x of [-0.65, 0.65]) model.ball(1.55, APPLE, { x, y: 1.6, scale: [0.95, 1, 0.85] }, 3);
  model.bar([0, 2.8, 0], [0.3, 4, 0], 0.15, WOOD, 6);
  model.ball(
    0.6,
    material('#6fc03a', { glow: '#6fc03a', strength: 0.2 }),
    { x: 1.1, y: 3.7, roll: 0.4, scale: [1.5, 0.6, 0.4] },
    1,
  );
}
