import type { View } from '../../catalogue.ts';
import { planter } from '../../kit/garden.ts';
import { glassSkin, ringOf } from '../../kit/glass.ts';
import { type Material, material, shaded, WHITE } from '../../kit/material.ts';
import type { FlatPoint, Model, Placement, Point } from '../../kit/model.ts';
import { paving, streetLamp } from '../../kit/street.ts';
import { palmTree } from '../../kit/trees.ts';
import { wallWindow } from '../../kit/walls.ts';

const VELVET = material('#b3202f', { gloss: 0.15 });
const GILT = material('#f6c144', { gloss: 0.8, glow: '#ffc650', strength: 0.95 });
const BULB = material('#fff2c8', { glow: '#ffd069', strength: 3 });
const RED = material('#d01f2c', { glow: '#ff3040', strength: 0.7 });
const BLACK = material('#1c1d24');
const GREEN = material('#1f9a4c', { glow: '#2fd070', strength: 0.8 });
const RADIUS = 6.3;
const WHEEL = 6.2;
const POCKETS = 24;

/** A red and golden drum with two dice. The roulette wheel on top faces the viewer in both views. */
export default function casino(model: Model, { turn }: View): void {
  paving(model, [15.6, 15.6], material('#e2c9a4', { pattern: 'slab', size: 1 }));
  model.at({ x: -0.8, z: -0.8 }, () => {
    const roof = drawHall(model);
    const facing = Math.PI / 4 + (turn ? Math.PI : 0);
    model.at({ y: roof + 4.6, turn: facing, tilt: 0.95 }, () => drawWheel(model));
    model.at({ turn: facing }, () => {
      for (const x of [-2.4, 2.4]) model.bar([x, roof, -1.6], [x, roof + 4, -0.4], 0.4, GILT);
    });
  });
  drawDie(model, 2.7, [5, 3, 6], { x: 2.6, y: 0.2, z: 6.2, turn: 0.35 });
  drawDie(model, 2.3, [6, 1, 4], { x: 6.3, y: 0.2, z: 3, turn: -0.4 });
  palmTree(model, { x: -6.6, z: 6.6, scale: 0.75 });
  palmTree(model, { x: 6.8, z: -6.4, scale: 0.75 });
  planter(model, { x: 6.7, z: 6.9, scale: 0.8 });
  streetLamp(model, { x: -2.4, z: 7.3 });
  streetLamp(model, { x: 7.3, z: -2.4 });
}

/** Two floors of golden arches below a crown of bulbs. Returns the height of the roof. */
function drawHall(model: Model): number {
  const [bays, height] = [16, 8.4];
  model.cylinder([RADIUS + 0.9, RADIUS + 0.7], 0.4, WHITE, { y: 0.1 }, 40);
  model.cylinder(RADIUS, height, VELVET, { y: 0.4 }, 40);
  for (let bay = 0; bay < bays; bay++) {
    model.at({ turn: ((bay + 0.5) / bays) * 2 * Math.PI }, () => {
      wallWindow(model, [1.3, 2.5], { y: 0.8, z: RADIUS }, { lit: 1, frame: GILT, bars: 0 });
      wallWindow(model, [1.3, 1.9], { y: 5.2, z: RADIUS }, { lit: 0.9, frame: GILT });
    });
    model.at({ turn: (bay / bays) * 2 * Math.PI }, () =>
      model.cylinder(0.24, height, GILT, { y: 0.4, z: RADIUS + 0.1 }, 8),
    );
  }
  for (const [y, out] of [
    [4, 1.1],
    [height + 0.2, 0.7],
  ] as const) {
    model.cylinder(RADIUS + out, 0.8, RED, { y }, 40);
    for (const [x, , z] of ringOf(28, RADIUS + out + 0.05, 0))
      model.ball(0.17, BULB, { x, y: y + 0.4, z }, 1);
    model.ring(RADIUS + out, 0.16, GILT, { y: y + 0.8, tilt: Math.PI / 2 });
  }
  for (const [x, , z] of ringOf(6, RADIUS + 2.2, 0)) model.light(7, { x, y: 2.6, z }, '#ffb050', 1.2);
  return height + 1.2;
}

/** Drawn flat. The caller tilts it towards the viewer. */
function drawWheel(model: Model): void {
  const ring = (radius: number, y: number) => ringOf(POCKETS, radius, y);
  const pocketOf = (step: number): Material => (step === 0 ? GREEN : step % 2 ? RED : BLACK);
  model.cylinder([WHEEL * 0.8, WHEEL], 1.2, shaded(VELVET, 0.7), { y: -1.2 }, 40);
  const rings = [ring(WHEEL * 0.94, 0.1), ring(WHEEL * 0.6, 0.1)];
  glassSkin(model, rings, pocketOf);
  glassSkin(model, [ring(WHEEL * 0.6, 0.12), ring(0.05, 0.5)], (step) =>
    step % 2 ? GILT : shaded(GILT, 0.8),
  );
  for (const radius of [0.97, 0.6]) model.ring(WHEEL * radius, 0.3, GILT, { y: 0.15, tilt: Math.PI / 2 });
  for (const [x, , z] of ring(WHEEL * 0.97, 0)) model.ball(0.22, BULB, { x, y: 0.45, z }, 1);
  model.revolve(
    [
      [1.3, 0.4],
      [0.6, 1],
      [0.5, 1.7],
      [0.9, 2],
      [0.01, 2.5],
    ],
    GILT,
  );
  for (const turn of [0, Math.PI / 2]) {
    model.at({ y: 1.5, turn }, () => model.bar([-2.2, 0, 0], [2.2, 0, 0], 0.2, GILT));
  }
  model.ball(0.5, WHITE, { x: WHEEL * 0.55, y: 0.6, z: WHEEL * 0.56 });
}

const PIPS: Readonly<Record<number, readonly FlatPoint[]>> = {
  1: [[0, 0]],
  3: [
    [-1, -1],
    [0, 0],
    [1, 1],
  ],
  4: [
    [-1, -1],
    [1, -1],
    [-1, 1],
    [1, 1],
  ],
  5: [
    [-1, -1],
    [1, -1],
    [0, 0],
    [-1, 1],
    [1, 1],
  ],
  6: [
    [-1, -1],
    [1, -1],
    [-1, 0],
    [1, 0],
    [-1, 1],
    [1, 1],
  ],
};

/** Numbers on the top, the front and the right side. */
function drawDie(model: Model, size: number, [top, front, right]: Point, place: Placement): void {
  const half = size / 2;
  const ivory = material('#fffaf0', { gloss: 0.4, glow: '#ffd8a8', strength: 0.25 });
  const dots = (number: number) => {
    for (const [x, y] of PIPS[number] ?? []) {
      model.ball(size * 0.1, RED, { x: x * size * 0.26, y: y * size * 0.26, z: half, scale: [1, 1, 0.3] });
    }
  };
  model.at(place, () => {
    model.cushion([size, size, size], ivory, {}, size * 0.16);
    model.at({ y: half }, () => {
      dots(front);
      model.at({ turn: Math.PI / 2 }, () => dots(right));
      model.at({ tilt: -Math.PI / 2 }, () => dots(top));
    });
  });
}
