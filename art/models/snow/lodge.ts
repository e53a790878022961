import { type Material, material } from '../../kit/material.ts';
import type { FlatPoint, Model, Placement } from '../../kit/model.ts';
import { snowyPine, TRODDEN, underSnow } from '../../kit/snow.ts';
import { parasol } from '../../kit/street.ts';
import { profileRoof } from '../../kit/timber.ts';
import { door, glass, pane, steps, wallLamp } from '../../kit/walls.ts';
import { stringLights } from '../../kit/yard.ts';
import { CARVED, fireBowl, LOG, SCALE, skiRack, stoneChimney, terraceRail } from './alpine.ts';

const SLATE = material('#4f6478', { pattern: 'tile', size: 0.8 });
const STONES = material('#b3a894', { pattern: 'stone', size: 0.7 });
const DECK = material('#b07a46', { pattern: 'plank', size: 0.5 });

/** Three roofs that reach the ground, with glass fronts, and a terrace. */
export default function lodge(model: Model): void {
  underSnow(model, () =>
    model.at({ scale: SCALE }, () => {
      model.box([45, 0.2, 45], TRODDEN);
      tentHouse(model, [15, 14, 18], { x: -14.4, z: -8 });
      tentHouse(model, [15, 14, 18], { x: 14.4, z: -8 });
      tentHouse(model, [21, 20, 24], { z: -5 });
      stoneChimney(model, 18, { x: 5.4, z: -9 });
      drawTerrace(model);
      for (const [x, z, scale] of [
        [-20, -20, 1.5],
        [-11, -20.6, 1.2],
        [20.4, -20, 1.4],
      ] as const)
        snowyPine(model, { x, z, scale });
    }),
  );
}

/** A house whose roof reaches the ground, with a triangular glass front. */
function tentHouse(
  model: Model,
  [width, height, depth]: readonly [number, number, number],
  place: Placement,
): void {
  const half = width / 2;
  const profile: FlatPoint[] = [
    [half, 0.6],
    [0, height],
    [-half, 0.6],
  ];
  model.at(place, () => {
    model.box([width + 0.6, 0.7, depth + 0.6], STONES);
    const roof = { profile, length: depth, tiles: SLATE, trim: CARVED, wall: LOG, over: 1.6, thick: 0.5 };
    model.at({ turn: Math.PI / 2 }, () => profileRoof(model, roof));
    model.at({ z: depth / 2 }, () => drawFront(model, half, height));
    drawSkylights(model, half, height, depth);
  });
}

function drawFront(model: Model, half: number, height: number): void {
  const floor = 2.7;
  const widthAt = (y: number) => half * (1 - y / height) - 0.7;
  for (let y = 1; widthAt(y + floor) > 0.5; y += floor) {
    const reach = widthAt(y + floor);
    const columns = Math.max(1, Math.round(reach));
    const width = (2 * reach) / columns;
    for (let column = 0; column < columns; column++) {
      const x = (column + 0.5) * width - reach;
      pane(model, [width - 0.14, floor - 0.3], glass(model, { lit: 0.94, strength: 1.1 }), { x, y, z: 0.1 });
      model.box([0.16, floor, 0.24], CARVED, { x: x - width / 2, y: y - 0.15, z: 0.1 });
    }
    model.box([0.16, floor, 0.24], CARVED, { x: reach, y: y - 0.15, z: 0.1 });
    model.box([2 * widthAt(y) + 0.6, 0.3, 0.5], CARVED, { y: y - 0.3, z: 0.2 });
  }
  door(model, [2.4, 2.6], material('#c23a2c'), { y: 0.7, z: 0.14 }, CARVED);
  for (const x of [-2.1, 2.1]) wallLamp(model, { x, y: 2.6, z: 0.2 });
  model.light(9, { y: 4, z: 5 }, '#ffab55', 1.3);
}

function drawSkylights(model: Model, half: number, height: number, depth: number): void {
  const lean = Math.atan2(half, height - 0.6);
  for (const part of [0.28, 0.55])
    for (const along of [-0.28, 0, 0.28]) {
      const [x, y] = [half * (1 - part), 0.6 + (height - 0.6) * part];
      model.at({ x, y, z: along * depth, turn: Math.PI / 2 }, () =>
        model.at({ tilt: -lean }, () => {
          model.box([2.3, 2.3, 0.4], CARVED as Material, { z: 0.5 });
          pane(model, [1.9, 1.9], glass(model, { lit: 0.9 }), { y: 0.2, z: 0.72 });
        }),
      );
    }
}

function drawTerrace(model: Model): void {
  const colors = ['#e8413c', '#ffb52e', '#2f8fd0', '#e8413c', '#ffb52e'];
  model.at({ z: 14.6 }, () => {
    model.box([44, 0.9, 14], DECK);
    for (const [index, x] of [-17.6, -11.6, 6.4, 12, 18].entries())
      parasol(model, colors[index] ?? '#e8413c', { x, y: 0.9, z: index % 2 ? -1.6 : 2.2, scale: 1.5 });
    fireBowl(model, { x: 1.2, y: 0.9, z: 2.6 });
    for (const x of [-13, 13]) terraceRail(model, 18, { x, y: 0.9, z: 6.8 }, LOG);
    terraceRail(model, 14, { x: 21.8, y: 0.9, turn: Math.PI / 2 }, LOG);
    for (const x of [-21.6, -7, 7, 21.6]) model.box([0.24, 5.2, 0.24], CARVED, { x, y: 0.9, z: 6.6 });
    for (const x of [-14.3, 0, 14.3]) stringLights(model, [x - 7.2, 6, 6.6], [x + 7.2, 6, 6.6], 1.2);
    skiRack(model, 8, { x: -4.6, y: 0.9, z: 5.2 });
  });
  steps(model, [7, 0.8], 3, { z: 21.4 });
}
