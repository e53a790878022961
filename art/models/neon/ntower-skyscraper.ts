/*
 * Stacks four square blocks that get narrower, joined by lids with neon edges, and puts equipment
 * on the roof. The default function carries the height from block to block, and the index of the
 * part decides the details: an entrance on the lowest, screens on the second and upright tubes on
 * all but the lowest.
 */
import { curtainWall } from '../../kit/facades.ts';
import { BLACK, DARK, material } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { airConditioner, mast, stairHead } from '../../kit/rooftop.ts';
import { door, onWalls } from '../../kit/walls.ts';
import { CITY_LIGHT, gas, NIGHT_WALL, neonEdge, plaza } from './night.ts';

const CYAN = '#2fe8ff';
const FLOOR = 3.6;
/** Width and number of floors of each part, from the ground up. */
const PARTS = [
  [40, 3],
  [31, 11],
  [24, 7],
  [16, 5],
] as const;

/** Four blocks with illuminated edges, each smaller than the one below. */
export default function neonSkyscraper(model: Model): void {
  plaza(model, 63, CYAN, [
    [-22, 27],
    [27, -22],
    [27, 27],
  ]);
  model.at({ x: -3, z: -3 }, () => {
    let y = 0.3;
    for (const [part, [width, floors]] of PARTS.entries()) {
      drawBlock(model, width, floors, y, part);
      // The 1 is the thickness of the lid drawn by drawBlock. The four blocks therefore start at
      // 0.3, 12.1, 52.7 and 78.9, and the roof equipment stands at 97.9.
      y += floors * FLOOR + 1;
    }
    model.at({ y }, () => {
      for (const x of [-4, 0]) airConditioner(model, { x, z: 4, scale: 1.5 });
      stairHead(model, NIGHT_WALL, { x: 3, z: -2, scale: 1.4 });
      mast(model, 14, { x: -3, z: -3 });
    });
  });
}

function drawBlock(model: Model, width: number, floors: number, y: number, part: number): void {
  const height = floors * FLOOR;
  model.box([width, height, width], BLACK, { y });
  onWalls(model, [width, width], (length, side) => {
    if (side > 1) return;
    // Panes are about 2 wide: a wall of 31 has 15.5 of them, which rounds to 16 columns.
    const panes = { columns: Math.round(length / 2), rows: floors, floor: FLOOR, y };
    curtainWall(model, length, panes, {
      tint: '#2f6fa8',
      frame: DARK,
      lit: part ? 0.62 : 0.95,
      light: CITY_LIGHT,
      every: 2,
      bar: 0.2,
      band: 0.3,
    });
    if (part)
      for (const x of [-length / 2, 0, length / 2])
        model.box([0.5, height, 0.5], gas(CYAN, x ? 2 : 1.5), { x, y, z: 0.2 });
    else drawEntrance(model, { y });
    // The wall is 31 wide with tubes at its middle and ends. At 7.6 the 12 wide screen covers 1.6
    // to 13.6, between two tubes, and the sign flips for the second wall.
    if (part === 1) drawScreen(model, { x: side ? -7.6 : 7.6, y: y + 8 });
  });
  model.box([width + 1, 1, width + 1], NIGHT_WALL, { y: y + height });
  // Even parts get pink edges and odd ones cyan.
  neonEdge(model, [width + 1.2, width + 1.2], y + height + 0.4, part % 2 ? CYAN : '#ff3cc8', 0.5);
}

function drawEntrance(model: Model, place: Placement): void {
  model.at(place, () => {
    model.box([9, 5.6, 0.8], NIGHT_WALL);
    for (const x of [-2.6, 0, 2.6]) door(model, [1.9, 4], gas('#ffb04a', 0.5), { x, z: 0.4 }, DARK);
    model.box([10, 0.5, 3.6], gas('#ff3cc8'), { y: 5.6, z: 1.6 });
    model.light(12, { y: 4, z: 6 }, '#ffb070', 1.6);
  });
}

/** Shows a price chart. */
function drawScreen(model: Model, place: Placement): void {
  const course = [1.2, 2.4, 1.8, 3.9, 3.2, 5.2, 4.6, 7];
  model.at(place, () => {
    model.box([12, 11, 0.7], BLACK);
    model.box([11.2, 10.2, 0.8], material('#1f2f8f', { glow: '#3f4fff', strength: 0.8 }), { y: 0.4 });
    // Eight bars are centred by subtracting 3.5, which puts them from -4.55 to 4.55. The colour
    // goes by position: steps 2 and 5 are red. The tallest ends at 1.2 + 7 = 8.2, below the
    // panel's top at 10.6.
    for (const [step, height] of course.entries())
      model.box([0.95, height, 0.3], gas(step % 3 === 2 ? '#ff4f7a' : '#4fff9a', 1.9), {
        x: (step - 3.5) * 1.3,
        y: 1.2,
        z: 0.5,
      });
  });
}
