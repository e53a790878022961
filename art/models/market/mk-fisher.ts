/*
 * Fills a blue stall with fish: marketStall draws the counter goods, then calls back for the
 * enlarged roof fish and the objects on the floor. drawOneFish serves both the sign and the
 * barrel, with different materials and placements.
 */
import type { View } from '../../catalogue.ts';
import { material, shaded, WHITE, WOOD } from '../../kit/material.ts';
import type { Model, Point } from '../../kit/model.ts';
import { tube } from '../../kit/tube.ts';
import { drawOneFish, goods } from './goods.ts';
import { barrel, marketStall } from './stall.ts';

const BLUE = material('#4f86a8', { pattern: 'plank', size: 0.5 });
const ROPE = material('#d8b878');

/** Fish on ice, buoys, and a fish on the roof. */
export default function fisher(model: Model, view: View): void {
  marketStall(model, view, {
    wood: BLUE,
    goods: ['fish', 'fish', 'fish'],
    drawSign: () =>
      drawOneFish(model, material('#3fa0d8', { gloss: 0.6, glow: '#3fa0d8', strength: 0.35 }), {
        y: 1.9,
        scale: 2.5,
      }),
    drawGround: () => {
      barrel(model, { x: 5.2, y: 0.3, z: 5 });
      // The barrel's rim is at 0.3 + 2.8 = 3.1, so the fish start just above it, fanned out by
      // turn.
      for (const turn of [0, 1.2, 2.4])
        drawOneFish(model, material('#a9c4d6', { gloss: 0.7 }), { x: 5.2, y: 3.2, z: 5, turn, roll: 0.9 });
      goods(model, 'fish', { x: -4.6, y: 0.35, z: 5.2, turn: 0.2 });
      for (const [index, x] of [-1.2, 0.4, 2].entries()) drawBuoy(model, index, [x, 1.3, 4.7]);
      // 25 steps of 0.75 radians wind the rope almost three times while it climbs from 0.5 to
      // 1.375. The alternating reach of 0.9 and 1 roughens the loops.
      const coil = Array.from({ length: 26 }, (_, step): Point => {
        const [angle, reach] = [step * 0.75, 0.9 + (step % 2) * 0.1];
        return [1 + reach * Math.cos(angle), 0.5 + step * 0.035, 5.4 + reach * Math.sin(angle)];
      });
      tube(model, coil, 0.14, ROPE);
    },
  });
}

function drawBuoy(model: Model, index: number, [x, y, z]: Point): void {
  model.ball(0.62, index % 2 ? WHITE : material('#f0552f'), { x, y, z }, 2);
  // For z 4.7 the bar stands at 4.4, level with the front edge of the counter top, and ends just
  // above it.
  model.bar([x, y + 0.5, z - 0.3], [x, 3.6, z - 0.3], 0.07, shaded(WOOD, 1.4), 4);
}
