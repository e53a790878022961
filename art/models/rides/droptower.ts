/*
 * Draws the fixed part of the ride: ground, railing, booth and base, then the mast with its arrows
 * and head. Only the bulbs, the arrows and the head take the view, so the rest is the same in each
 * frame. Arrows, head and lights share one towardsTheViewer group, and TOP sets the height of both
 * the mast and the head.
 */
import type { View } from '../../catalogue.ts';
import {
  floodlights,
  GILT,
  litPaint,
  rideGround,
  roundRailing,
  runningLights,
  ticketBooth,
} from '../../kit/funfair.ts';
import { ringOf } from '../../kit/glass.ts';
import { material, STEEL, WHITE } from '../../kit/material.ts';
import type { FlatPoint, Model } from '../../kit/model.ts';
import { towardsTheViewer } from '../../kit/neon.ts';
import { ribbedMast } from './mast.ts';

export const MAST = 2.2;
export const RED_LIGHT = '#ff3a2c';
const RED = litPaint('#e0392c', 1.1);
const TOP = 47;

/** A mast with running arrows below a large arrow. The seats have a picture of their own. */
export default function dropTower(model: Model, view: View): void {
  rideGround(model, [30.6, 30.6], material('#d2c2b2', { pattern: 'slab', size: 2 }), 8);
  roundRailing(model, 13.8, WHITE);
  floodlights(model, 10.5, '#ff7a5a');
  ticketBooth(model, '#e0392c', { x: 12.4, z: 12.4, scale: 0.95 });
  model.cylinder([9.6, 9], 1.4, STEEL, { y: 0.4 }, 32);
  model.cylinder(8.8, 0.1, material('#8f2a22'), { y: 1.8 }, 32);
  runningLights(model, ringOf(24, 9.4, 1.6), RED_LIGHT, view, 0.42);
  ribbedMast(model, MAST, 1.8, TOP - 4, material('#f3eee2', { glow: '#ff7a5a', strength: 0.45 }));
  towardsTheViewer(model, 0, () => {
    drawArrows(model, view);
    // The tip of the yellow arrow is at 38. The highest small arrow starts at 5 + 7 * 4 = 33 and
    // is 3 tall, so it ends at 36, and one more row would run into the head.
    model.at({ y: TOP - 9 }, () => drawHead(model, view));
    for (const y of [8, 20, 32]) model.light(15, { y, z: 8 }, '#ff7a5a', 0.9);
  });
}

/** One arrow is lit in each frame, from the top down. */
function drawArrows(model: Model, { part }: View): void {
  const arrow: FlatPoint[] = [
    [0, 0],
    [1.7, 1.7],
    [1.7, 3],
    [0, 1.3],
    [-1.7, 3],
    [-1.7, 1.7],
  ];
  for (let row = 0; row < 8; row++) {
    // The pattern repeats every four rows. With part 0 rows 3 and 7 are lit, with part 1 rows 2
    // and 6, so the light moves down by one row as part grows.
    const isLit = (row + Number(part)) % 4 === 3;
    const glow = { glow: isLit ? '#ffd04a' : RED_LIGHT, strength: isLit ? 3.4 : 0.9 };
    model.slab(arrow, 0.5, material(isLit ? '#ffd84a' : '#e0392c', glow), { y: 5 + row * 4, z: MAST + 0.1 });
  }
}

function drawHead(model: Model, view: View): void {
  const [yellow, edge] = [litPaint('#ffc52e', 1.5), litPaint('#fff0c4', 1.2)];
  const outline: FlatPoint[] = [
    [0, 0],
    [7.4, 7.4],
    [3.6, 7.4],
    [3.6, 14],
    [-3.6, 14],
    [-3.6, 7.4],
    [-7.4, 7.4],
  ];
  // Scaling about y 7 leaves a red border on all sides: the tip moves from 0 to -1.07 and the top
  // from 14 to 14.47.
  const larger = outline.map(([x, y]): FlatPoint => [x * 1.13, (y - 7) * 1.11 + 6.7]);
  model.slab(larger, 4.4, RED, {}, 0.3);
  model.slab(outline, 5.4, yellow, {}, 0.2);
  const way = larger.map(([x, y]) => [x * 0.97, y, 2.5] as const);
  // Four bulbs go on each of the seven edges, 28 in all. The step at 1 is left out, as the next
  // corner sets that bulb, and the modulo joins the last corner to the first.
  const bulbs = way.flatMap(([x, y, z], index) => {
    const [toX, toY] = way[(index + 1) % way.length] ?? [x, y];
    return [0, 0.25, 0.5, 0.75].map((part) => [x + (toX - x) * part, y + (toY - y) * part, z] as const);
  });
  runningLights(model, bulbs, RED_LIGHT, view, 0.46);
  model.box([2.2, 0.9, 2.2], edge, { y: 14.6 });
  model.ball(0.9, GILT, { y: 16 });
}
