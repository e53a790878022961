/*
 * Dresses a stall with flowers: marketStall draws three piles on the counter, then calls back for
 * the roof daisy and a row of buckets. Each bucket takes one colour for its whole bunch.
 */
import type { View } from '../../catalogue.ts';
import { litPaint } from '../../kit/funfair.ts';
import { ringOf } from '../../kit/glass.ts';
import { cycle } from '../../kit/lists.ts';
import { material, STEEL } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { drawBlossom } from './goods.ts';
import { marketStall } from './stall.ts';

const LEAF = material('#58a83a', { pattern: 'leaf' });
const COLORS = ['#ff5f94', '#ffd23a', '#ffffff', '#a05fe0', '#ff8a3a', '#f0304a'];

/** Buckets of flowers, and a daisy on the roof. */
export default function florist(model: Model, view: View): void {
  marketStall(model, view, {
    wood: material('#7fa88a', { pattern: 'plank', size: 0.5 }),
    goods: ['flowers', 'flowers', 'flowers'],
    drawSign: () => drawDaisy(model, { y: 2.3 }),
    drawGround: () => {
      // The row runs from x -5.4 to 5.35, and odd buckets stand 0.6 further forward, which gives
      // the bunches more room.
      for (let bucket = 0; bucket < 6; bucket++)
        drawBucket(model, cycle(COLORS, bucket), {
          x: -5.4 + bucket * 2.15,
          y: 0.3,
          z: 5 + (bucket % 2) * 0.6,
        });
    },
  });
}

function drawDaisy(model: Model, place: Placement): void {
  const petal = litPaint('#ff6fa8', 0.5);
  model.at(place, () => {
    // Reading the ring's z as y stands the flower upright, facing along z. The roll turns each
    // petal's long axis away from the centre.
    for (const [x, , y] of ringOf(9, 1.5, 0))
      model.ball(0.85, petal, { x, y, roll: Math.atan2(y, x), scale: [1.15, 0.6, 0.35] }, 2);
    model.ball(0.95, litPaint('#ffc62e', 0.7), { z: 0.25, scale: [1, 1, 0.5] }, 2);
  });
}

function drawBucket(model: Model, color: string, place: Placement): void {
  model.at(place, () => {
    model.cylinder([0.7, 0.95], 1.6, STEEL, {}, 16);
    for (let flower = 0; flower < 11; flower++) {
      // The square root spreads the flowers evenly over the area instead of crowding the middle.
      // Flower 0 sits in the centre at height 3, flower 10 at reach 1.1 and height 2.45, so the
      // bunch is domed.
      const [angle, reach] = [flower * 2.4, Math.sqrt(flower / 11) * 1.15];
      const at = { x: reach * Math.cos(angle), y: 3 - reach * 0.5, z: reach * Math.sin(angle) };
      model.ball(0.42, LEAF, { ...at, y: at.y - 0.7 }, 0);
      drawBlossom(model, 0.46, color, at);
    }
  });
}
