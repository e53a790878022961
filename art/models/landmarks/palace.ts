import { fountain, hedge } from '../../kit/garden.ts';
import { ringOf } from '../../kit/glass.ts';
import { material, WHITE } from '../../kit/material.ts';
import type { FlatPoint, Model, Placement } from '../../kit/model.ts';
import { column, flag, paving, streetLamp } from '../../kit/street.ts';
import { cypress } from '../../kit/trees.ts';
import { cornice, door, onWalls, steps, wallWindow, windowRows } from '../../kit/walls.ts';

const MARBLE = material('#fbf3e6');
const ROSE = material('#f0b8a4', { pattern: 'stone', size: 0.5 });
const GOLD = material('#f7bd36', { gloss: 0.85, glow: '#ffb43a', strength: 0.36 });
const BAND = material('#ffd86a', { gloss: 0.8, glow: '#ffc650', strength: 0.9 });
const TEAL = material('#2f9c98', { gloss: 0.3 });

/** Pink walls, five golden onion domes, and a fountain between hedges. */
export default function palace(model: Model): void {
  paving(model, [15.7, 15.7], material('#ecdcc0', { pattern: 'slab', size: 0.9 }));
  model.at({ x: -1, y: 0.16, z: -1.7 }, () => {
    drawWings(model);
    for (const [x, z] of [
      [-5.6, -4.6],
      [5.6, -4.6],
      [-5.6, 3.6],
      [5.6, 3.6],
    ] as const) {
      drawTower(model, { x, z });
    }
    model.at({ y: 8, z: -0.6 }, () => drawGreatDome(model));
    drawPorch(model);
  });
  fountain(model, { x: 0.2, z: 6.1, scale: 0.5 });
  hedge(model, [-7.4, 7.3], [-2, 7.3], 0.7, 0.6);
  hedge(model, [2.2, 7.3], [7.4, 7.3], 0.7, 0.6);
  hedge(model, [7.4, 7], [7.4, -7], 0.7, 0.6);
  for (const x of [-3.2, 3.6]) cypress(model, { x, z: 5.7, scale: 0.5 });
  streetLamp(model, { x: -6.2, z: 6 }, 2.8);
  streetLamp(model, { x: 6.2, z: 6 }, 2.8);
}

function drawWings(model: Model): void {
  const [size, height] = [[11.2, 8.2], 7] as const;
  model.box([size[0] + 0.5, 0.8, size[1] + 0.5], MARBLE);
  model.box([size[0], height, size[1]], ROSE);
  onWalls(model, size, (length) => {
    const rows = { columns: Math.round(length / 1.5), rows: 2, floor: 3.1, y: 0.7 };
    windowRows(model, length, rows, [0.8, 1.9], () => ({ lit: 0.85, frame: MARBLE, lintel: BAND }));
    model.box([length, 0.25, 0.25], MARBLE, { y: 3.8, z: 0.08 });
  });
  const roof = cornice(model, size, height, MARBLE);
  model.box([size[0] - 0.4, 0.3, size[1] - 0.4], TEAL, { y: roof });
}

function drawTower(model: Model, place: Placement): void {
  const [radius, height] = [1.55, 9.6];
  model.at(place, () => {
    model.cylinder(radius + 0.2, 0.9, MARBLE, {}, 8);
    model.cylinder(radius, height, MARBLE, {}, 24);
    for (const y of [2, 5.2]) {
      for (const turn of [0, Math.PI / 2, Math.PI, -Math.PI / 2]) {
        model.at({ turn }, () =>
          wallWindow(model, [0.7, 1.5], { y, z: radius - 0.02 }, { lit: 0.8, frame: BAND, bars: 0 }),
        );
      }
    }
    model.cylinder([radius, radius + 0.5], 0.5, MARBLE, { y: height }, 24);
    model.cylinder(radius + 0.5, 0.25, BAND, { y: height + 0.5 }, 24);
    drawLantern(model, radius * 0.78, 1.7, height + 0.7);
    drawOnion(model, radius, { y: height + 2.4 });
  });
}

function drawLantern(model: Model, radius: number, height: number, y: number): void {
  model.cylinder(radius * 0.75, height, material('#ffe6b0', { glow: '#ffbe5a', strength: 2.1 }), { y });
  for (const [x, , z] of ringOf(8, radius, 0)) model.cylinder(0.14, height, MARBLE, { x, y, z }, 6);
}

function drawGreatDome(model: Model): void {
  const radius = 3.5;
  model.cylinder(radius + 0.8, 1, MARBLE, {}, 8);
  model.cylinder(radius, 3.4, ROSE, { y: 1 }, 32);
  for (let bay = 0; bay < 10; bay++) {
    model.at({ turn: (bay / 10) * 2 * Math.PI }, () =>
      wallWindow(model, [0.9, 2], { y: 1.6, z: radius }, { lit: 1, frame: MARBLE, bars: 0 }),
    );
  }
  model.cylinder(radius + 0.5, 0.4, BAND, { y: 4.4 }, 32);
  drawOnion(model, radius * 1.04, { y: 4.8 });
  flag(model, 3.4, '#c9305a', { y: 4.8 + radius * 2.75 });
  model.light(9, { x: 3.5, y: 4, z: 5 }, '#ffb85a', 0.8);
  model.light(9, { x: 5, y: 4, z: 3.5 }, '#ffb85a', 0.8);
}

function drawOnion(model: Model, radius: number, place: Placement): void {
  const profile: FlatPoint[] = [
    [0.82, 0],
    [1.02, 0.22],
    [1.14, 0.55],
    [1.12, 0.9],
    [0.95, 1.25],
    [0.68, 1.55],
    [0.4, 1.82],
    [0.2, 2.1],
    [0.08, 2.45],
    [0.01, 2.8],
  ];
  model.at({ ...place, scale: radius }, () => {
    model.revolve(profile, GOLD, {}, 32);
    for (let rib = 0; rib < 8; rib++) {
      model.at({ turn: (rib / 8) * 2 * Math.PI }, () => {
        for (const [index, [reach, y]] of profile.slice(0, 7).entries()) {
          const [next, above] = profile[index + 1] as FlatPoint;
          model.bar([0, y, reach], [0, above, next], 0.055, BAND, 5);
        }
      });
    }
    model.ball(0.14, BAND, { y: 2.6 }, 1);
  });
}

function drawPorch(model: Model): void {
  const z = 4.1;
  steps(model, [4.6, 2.4], 4, { z: z + 1 }, WHITE);
  door(model, [1.5, 2.8], TEAL, { y: 0.8, z }, BAND);
  for (const x of [-1.9, -0.95, 0.95, 1.9]) column(model, [0.24, 3.4], MARBLE, { x, y: 0.8, z: z + 1.6 });
  model.box([4.8, 0.5, 2.4], MARBLE, { y: 4.2, z: z + 1 });
  model.box([5, 0.2, 2.6], BAND, { y: 4.7, z: z + 1 });
  model.light(7, { y: 2.6, z: z + 3 }, '#ffb85a', 1.3);
}
