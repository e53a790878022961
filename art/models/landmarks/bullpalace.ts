import { bull } from '../../kit/bull.ts';
import { fountain, hedge, pool } from '../../kit/garden.ts';
import { ringOf } from '../../kit/glass.ts';
import { material, shaded } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { hipRoof } from '../../kit/roofs.ts';
import { column, paving, streetLamp } from '../../kit/street.ts';
import { cypress } from '../../kit/trees.ts';
import { cornice, door, onWalls, steps, wallWindow, windowRows } from '../../kit/walls.ts';

const IVORY = material('#fdf3df');
const WALL = material('#f7e3bd', { pattern: 'stone', size: 0.7 });
const GOLD = material('#f8b92f', { gloss: 0.9, glow: '#ffae34', strength: 0.16 });
const GILT = material('#ffd764', { gloss: 0.8, glow: '#ffc44c', strength: 0.95 });
const CRIMSON = material('#c42b45', { glow: '#d8324e', strength: 0.16 });
const [HALL, HEIGHT] = [17, 8.4];

/** A golden bull on a hall with columns, between four towers with crimson roofs. */
export default function bullPalace(model: Model): void {
  paving(model, [31.6, 31.6], material('#ecdcbb', { pattern: 'slab', size: 1.5 }));
  model.at({ x: -2.4, y: 0.16, z: -2.4 }, () => {
    drawTerrace(model);
    model.at({ y: 1.6 }, () => {
      drawHall(model);
      for (const x of [-9.2, 9.2]) for (const z of [-9.2, 9.2]) drawTower(model, { x, z });
      model.at({ y: HEIGHT + 1.2 }, () => drawCrown(model));
    });
  });
  drawGarden(model);
}

function drawTerrace(model: Model): void {
  model.box([25.4, 0.8, 25.4], shaded(IVORY, 0.9));
  model.box([24, 0.8, 24], IVORY, { y: 0.8 });
  steps(model, [6.4, 2.2], 8, { z: 12.6 }, IVORY);
  model.at({ turn: Math.PI / 2 }, () => steps(model, [6.4, 2.2], 8, { z: 12.6 }, IVORY));
}

function drawHall(model: Model): void {
  model.box([HALL, HEIGHT, HALL], WALL);
  onWalls(model, [HALL, HALL], (length) => {
    const row = { columns: 6, rows: 1, floor: HEIGHT - 0.6, y: 0.2 };
    windowRows(model, length - 3, row, [1.35, 5], (at) =>
      at === 2 || at === 3 ? undefined : { lit: 1, strength: 1.1, frame: GILT, bars: 2 },
    );
    door(model, [2.6, 4.6], CRIMSON, {}, GILT);
    wallWindow(model, [2.4, 1.3], { y: 5.6 }, { lit: 1, frame: GILT, bars: 2 });
    for (const x of [-5.6, -3.4, -1.9, 1.9, 3.4, 5.6]) column(model, [0.42, HEIGHT], IVORY, { x, z: 1.9 });
    model.box([13, 0.9, 2.9], IVORY, { y: HEIGHT, z: 1.2 });
    model.box([13.3, 0.35, 3.2], GOLD, { y: HEIGHT + 0.9, z: 1.2 });
    model.light(9, { x: -3, y: 2.8, z: 4.4 }, '#ffb85a', 1.2);
    model.light(9, { x: 3, y: 2.8, z: 4.4 }, '#ffb85a', 1.2);
  });
  cornice(model, [HALL, HALL], HEIGHT, IVORY, 1.3);
}

function drawTower(model: Model, place: Placement): void {
  const [width, height] = [4.6, 12.4];
  model.at(place, () => {
    model.box([width + 0.5, 0.9, width + 0.5], IVORY);
    model.box([width, height, width], WALL);
    onWalls(model, [width, width], (length) => {
      for (const side of [-1, 1])
        model.box([0.5, height, 0.3], IVORY, { x: (side * (length - 0.4)) / 2, z: 0.05 });
      wallWindow(model, [1.3, 2.6], { y: 1.8 }, { lit: 0.9, frame: GILT, bars: 2 });
      model.box([1.5, 3.4, 0.12], CRIMSON, { y: 5.1, z: 0.12 });
      model.ball(0.46, GILT, { y: 7, z: 0.2, scale: [1, 1, 0.3] }, 2);
      wallWindow(model, [1.5, 1.7], { y: 9.6 }, { lit: 1, strength: 1.3, frame: GILT, bars: 0 });
    });
    const top = cornice(model, [width, width], height, GOLD, 0.9);
    hipRoof(model, [width, width], 4.2, CRIMSON, { y: top }, { over: 0.3, trim: GILT });
    model.cylinder([0.34, 0.05], 2.2, GILT, { y: top + 4.1 }, 8);
    model.ball(0.42, GILT, { y: top + 4.6 }, 2);
  });
}

function drawCrown(model: Model): void {
  model.box([14, 0.9, 14], IVORY);
  model.cylinder(6.3, 0.8, GOLD, { y: 0.9 }, 32);
  model.cylinder(5.4, 4, WALL, { y: 1.7 }, 32);
  for (let bay = 0; bay < 12; bay++)
    model.at({ turn: (bay / 12) * 2 * Math.PI }, () =>
      wallWindow(model, [1.3, 2.5], { y: 2.4, z: 5.4 }, { lit: 1, strength: 1.2, frame: IVORY, bars: 0 }),
    );
  for (const [x, , z] of ringOf(12, 5.75, 0, { turn: Math.PI / 12 }))
    model.cylinder(0.26, 4, IVORY, { x, y: 1.7, z }, 8);
  for (const [radius, y] of [
    [6.4, 5.7],
    [5.5, 6.5],
    [4.6, 7.3],
  ] as const)
    model.cylinder([radius, radius - 0.35], 0.8, y === 6.5 ? IVORY : GOLD, { y }, 32);
  bull(model, GOLD, { y: 8, turn: -Math.PI / 4 + 0.6, scale: 2.1 });
  for (const [x, z] of [
    [1, 7],
    [7, 1],
    [-7, -1],
    [-1, -7],
  ] as const)
    model.light(11, { x, y: 11.5, z }, '#ffc766', 1.9);
}

function drawGarden(model: Model): void {
  pool(model, [9, 2.2], { x: -9.2, y: 0.1, z: 13.4 });
  model.at({ turn: Math.PI / 2 }, () => pool(model, [9, 2.2], { x: 9.2, y: 0.1, z: 13.4 }));
  fountain(model, { x: 12.6, y: 0.1, z: 12.6, scale: 0.8 });
  hedge(model, [3.2, 14.8], [9, 14.8], 0.9, 0.8);
  hedge(model, [14.8, 3.2], [14.8, 9], 0.9, 0.8);
  for (const along of [3.4, 8.6]) {
    cypress(model, { x: along, z: 13, scale: 0.75 });
    cypress(model, { x: 13, z: along, scale: 0.75 });
  }
  for (const along of [-4, 1.2]) {
    streetLamp(model, { x: along, z: 14.6 }, 4);
    streetLamp(model, { x: 14.6, z: along }, 4);
  }
}
