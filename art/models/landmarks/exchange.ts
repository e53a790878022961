import { piers } from '../../kit/facades.ts';
import { planter } from '../../kit/garden.ts';
import { material } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { paving, streetLamp } from '../../kit/street.ts';
import { cornice, door, onWalls, wallLamp, wallWindow } from '../../kit/walls.ts';

const SANDSTONE = material('#f0d9ae', { pattern: 'stone', size: 0.6 });
const PIER = material('#f7e4bd');
const BRONZE = material('#b98d5d');
const GILT = material('#f0b93c', { gloss: 0.9, glow: '#ffb52e', strength: 0.9 });
const FLOOR = 2.3;

/** An Art Deco tower with stone piers, lit fans at the top and a golden needle. */
export default function exchange(model: Model): void {
  paving(model, [15.7, 15.7], material('#d9c9a8', { pattern: 'slab', size: 1.1 }));
  drawBase(model);
  let y = 4.9;
  for (const [width, columns, rows] of [
    [11.2, 8, 5],
    [9.2, 6, 9],
    [7.2, 5, 5],
    [5.2, 3, 3],
  ] as const) {
    drawStep(model, width, columns, rows, y);
    y += rows * FLOOR + 0.9;
  }
  drawCrown(model, y);
  for (const [x, z] of [
    [-6.9, 7.1],
    [7.1, -6.9],
    [7.1, 7.1],
  ] as const) {
    planter(model, { x, z, scale: 0.85 });
  }
  streetLamp(model, { x: -3.6, z: 7.3 });
  streetLamp(model, { x: 7.3, z: -3.4 });
  streetLamp(model, { x: 7.3, z: 3.6 });
}

function drawBase(model: Model): void {
  model.box([13, 4.4, 13], SANDSTONE, { y: 0.16 });
  onWalls(model, [13, 13], () => {
    for (const x of [-4.9, -2.45, 2.45, 4.9])
      wallWindow(model, [1.5, 2.5], { x, y: 0.9 }, { frame: GILT, lit: 1 });
    door(model, [1.7, 3.2], GILT, { y: 0.16 }, GILT);
    model.box([3.6, 0.25, 1.9], GILT, { y: 3.75, z: 0.9 });
    for (const x of [-1.4, 1.4]) wallLamp(model, { x, y: 2.4 });
  });
  cornice(model, [13, 13], 4.4, PIER, 0.7);
}

function drawStep(model: Model, width: number, columns: number, rows: number, y: number): void {
  const height = rows * FLOOR + 0.5;
  model.box([width, height, width], BRONZE, { y });
  onWalls(model, [width, width], (length) =>
    piers(
      model,
      length,
      { columns, rows, floor: FLOOR, y },
      { pier: PIER, panel: BRONZE, rise: 0.9, every: columns / 2 },
    ),
  );
  model.box([width + 0.25, 0.4, width + 0.25], PIER, { y: y + height });
  const corner = width / 2 - 0.2;
  for (const x of [-corner, corner]) {
    for (const z of [-corner, corner]) model.box([0.7, 1.5, 0.7], GILT, { x, y: y + height, z });
  }
}

function drawCrown(model: Model, bottom: number): void {
  const fan = material('#ffe2a0', { glow: '#ffc24f', strength: 2.6 });
  let y = bottom;
  for (const width of [4.2, 3.2, 2.2]) {
    model.box([width, 1.5, width], PIER, { y });
    onWalls(model, [width, width], (length) => {
      for (const column of [-1, 0, 1]) {
        const [x, half] = [column * length * 0.3, length * 0.13];
        model.triangles([x - half, y + 0.2, 0.06, x + half, y + 0.2, 0.06, x, y + 1.35, 0.06], fan);
      }
    });
    model.box([width + 0.2, 0.2, width + 0.2], GILT, { y: y + 1.5 });
    y += 1.7;
  }
  model.cylinder([0.8, 0.04], 7.5, GILT, { y }, 8);
  model.ball(0.2, material('#ff5040', { glow: '#ff4030', strength: 3 }), { y: y + 7.5 }, 1);
  model.light(9, { y: y - 4, z: 4 }, '#ffb84a', 0.9);
  model.light(9, { x: 4, y: y - 4 }, '#ffb84a', 0.9);
}
