/*
 * Furnishes a mahogany stall with money instead of crates: the goods list is empty, so the counter
 * stays free for the coin towers and the price screen that drawGround puts there. The chest and
 * three more stacks stand on the floor. marketStall calls drawSign first, in the roof's frame, and
 * neither callback runs for the 'awning' view.
 */
import type { View } from '../../catalogue.ts';
import { coin } from '../../kit/emblems.ts';
import { litPaint } from '../../kit/funfair.ts';
import { DARK, GOLD, material, WOOD } from '../../kit/material.ts';
import type { Model, Placement, Point } from '../../kit/model.ts';
import { COUNTER, COUNTER_TOP, marketStall } from './stall.ts';

const MAHOGANY = material('#5f3a34', { pattern: 'plank', size: 0.5 });
const COURSE = [0.5, 1.1, 0.8, 1.7, 1.3, 2.4];

/** Stacks of coins, a price chart and a chest. */
export default function trader(model: Model, view: View): void {
  marketStall(model, view, {
    wood: MAHOGANY,
    goods: [],
    drawSign: () => coin(model, 2, {}),
    drawGround: () => {
      for (let tower = 0; tower < 7; tower++)
        drawCoins(model, 3 + ((tower * 5) % 7), {
          x: -5 + tower * 0.95,
          y: COUNTER_TOP,
          z: COUNTER - 0.6 + (tower % 2) * 1,
        });
      drawScreen(model, { x: 3.4, y: COUNTER_TOP, z: COUNTER });
      drawChest(model, { x: -3.6, y: 0.3, z: 5.2 });
      for (const x of [2, 3.4, 4.8]) drawCoins(model, 4, { x, y: 0.3, z: 5.2 });
    },
  });
}

function drawCoins(model: Model, count: number, place: Placement): void {
  const gold = material('#ffc93d', { gloss: 0.7, glow: '#ffb52e', strength: 0.3 });
  model.at(place, () => {
    for (let piece = 0; piece < count; piece++)
      model.cylinder(
        0.42,
        0.2,
        piece % 2 ? gold : GOLD,
        { x: 0.05 * Math.sin(piece * 2), y: piece * 0.24 },
        14,
      );
  });
}

function drawScreen(model: Model, place: Placement): void {
  // The prices map to heights from 0.875 to 2.3, inside the lit panel, which spans 0.2 to 2.8. At
  // z 0.2 the line runs just in front of the panel's face at 0.17.
  const line = COURSE.map((y, step): Point => [-1.6 + step * 0.64, 0.5 + y * 0.75, 0.2]);
  model.at(place, () => {
    model.box([4.4, 3, 0.3], DARK);
    model.box([4, 2.6, 0.34], material('#12243f', { glow: '#1f4f8f', strength: 0.5 }), { y: 0.2 });
    // Leaving out the last point guarantees that step + 1 exists, so six prices give five bars.
    for (const [step, from] of line.slice(0, -1).entries())
      model.bar(from, line[step + 1] as Point, 0.14, litPaint('#4fff8a', 1.8), 6);
  });
}

function drawChest(model: Model, place: Placement): void {
  model.at(place, () => {
    model.box([3.6, 1.7, 2.2], WOOD);
    for (const x of [-1.3, 0, 1.3]) model.box([0.3, 1.74, 2.26], GOLD, { x });
    model.box([3.6, 0.4, 2.2], WOOD, { y: 2.4, z: -1.3, tilt: -1.1 });
    // The coins form a mound: the first lies at 2.3 in the middle, and the height drops with
    // distance to no less than 1.7, the top of the chest.
    for (let piece = 0; piece < 34; piece++) {
      const [x, z] = [
        Math.cos(piece * 2.4) * Math.sqrt(piece / 34) * 1.5,
        Math.sin(piece * 2.4) * Math.sqrt(piece / 34) * 0.9,
      ];
      model.cylinder(
        0.36,
        0.12,
        material('#ffc93d', { gloss: 0.7, glow: '#ffb52e', strength: 0.35 }),
        { x, y: 2.3 - Math.hypot(x, z) * 0.4, z, tilt: (piece % 3) * 0.3 },
        10,
      );
    }
  });
}
