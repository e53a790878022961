import { type CurtainStyle, curtainWall } from '../../kit/facades.ts';
import { planter } from '../../kit/garden.ts';
import { DARK, material } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { flatRoof } from '../../kit/roofs.ts';
import { airConditioner, mast, stairHead, vent } from '../../kit/rooftop.ts';
import { bench, paving, streetLamp } from '../../kit/street.ts';
import { crown } from '../../kit/trees.ts';
import { onWalls, WARM_LIGHT } from '../../kit/walls.ts';

const SILVER = material('#e3e8ea', { gloss: 0.4 });
const STONE = material('#e8dcc6', { pattern: 'stone', size: 0.6 });
const BRASS = material('#b8893b', { gloss: 0.5 });
const FLOOR = 2.35;
const GLAZING: CurtainStyle = { tint: '#1f86cf', frame: SILVER, band: 0.26, fin: 0.2, every: 2, bar: 0.16 };

/** Blue glass in a silver frame, over a stone hall with a roof garden. */
export default function skyscraper(model: Model): void {
  paving(model, [15.6, 15.6]);
  drawHall(model);
  const lower = drawBlock(model, 9.4, { columns: 8, rows: 13 }, 4.4);
  flatRoof(model, [9.8, 9.8], lower, SILVER, { height: 0.5 });
  const top = drawBlock(model, 7, { columns: 6, rows: 4 }, lower);
  flatRoof(model, [7.3, 7.3], top, SILVER, { height: 0.6 });
  model.at({ y: top + 0.1 }, () => drawRoof(model));
  for (const [x, z] of [
    [-6.6, 7],
    [7, -6.6],
    [7, 7],
  ] as const) {
    planter(model, { x, z, scale: 0.9 });
  }
  streetLamp(model, { x: -3.9, z: 7.2 });
  streetLamp(model, { x: 7.2, z: 3.2 });
  bench(model, { x: 3.6, z: 7.1 });
  bench(model, { x: 7.2, z: -2.6, turn: Math.PI / 2 });
}

function drawHall(model: Model): void {
  model.box([12.2, 4.2, 12.2], STONE, { y: 0.16 });
  onWalls(model, [12.2, 12.2], (_, side) => {
    const glazing = { lit: 1, light: WARM_LIGHT, tint: '#6aa7b8', frame: BRASS, fin: 0.3 };
    curtainWall(model, 9.6, { columns: 6, rows: 1, floor: 3, y: 0.7 }, glazing);
    for (const x of [-5.5, 5.5]) model.box([1.1, 4.2, 0.3], STONE, { x, y: 0.16, z: 0.1 });
    model.box([12.9, 0.3, 1.1], STONE, { y: 4.2, z: 0.2 });
    if (side > 2) return;
    model.box([4, 0.22, 2.2], BRASS, { y: 3.3, z: 1.2 });
    model.light(7, { y: 2.4, z: 2 }, '#ffc070', 1.3);
  });
  const lawn = material('#7fa458', { pattern: 'lawn', size: 0.6 });
  flatRoof(model, [12.4, 12.4], 4.4, STONE, { height: 0.5, floor: lawn });
  const green = material('#57a23a', { pattern: 'leaf' });
  for (const along of [-5.4, -2.7, 0, 2.7, 5.4]) {
    crown(model, [[along, 5, 5.4, 0.55]], green, { leaf: 0.3, leaves: 40 });
    crown(model, [[5.4, 5, along, 0.55]], green, { leaf: 0.3, leaves: 40 });
  }
}

/** Returns the height of the roof. */
function drawBlock(model: Model, width: number, panes: { columns: number; rows: number }, y: number): number {
  const height = panes.rows * FLOOR + 0.4;
  model.box([width, height, width], DARK, { y });
  onWalls(model, [width, width], (length) => {
    curtainWall(model, length, { ...panes, floor: FLOOR, y: y + 0.2 }, GLAZING);
    for (const x of [-length / 2, length / 2]) model.box([0.5, height, 0.45], SILVER, { x, y });
  });
  model.box([width + 0.7, 0.5, width + 0.7], SILVER, { y: y + height });
  return y + height + 0.5;
}

function drawRoof(model: Model): void {
  airConditioner(model, { x: -1.9, z: 1.7 });
  airConditioner(model, { x: 0.2, z: 2.1 });
  stairHead(model, SILVER, { x: 1.4, z: -1.2 });
  vent(model, { x: 2.4, z: 1.8 });
  vent(model, { x: -2.4, z: -0.4 });
  mast(model, 6.5, { x: -1.2, z: -1.4 });
  mast(model, 3, { x: 1.5, y: 2.3, z: -1.3 });
}
