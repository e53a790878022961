import { coin } from '../../kit/emblems.ts';
import { hedge, planter } from '../../kit/garden.ts';
import { DARK, GOLD, material, shaded, WHITE } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { flatRoof } from '../../kit/roofs.ts';
import { column, paving, streetLamp } from '../../kit/street.ts';
import { cypress } from '../../kit/trees.ts';
import { cornice, dentils, door, onWalls, steps, wallWindow } from '../../kit/walls.ts';

const [WIDTH, DEPTH, HEIGHT] = [11, 9.4, 6.6];
const STONE = material('#e6dac0', { pattern: 'stone', size: 0.7 });
const MARBLE = material('#f8f1e2');
const PINK = material('#ff9fb2', { gloss: 0.5, glow: '#ff7a90', strength: 0.85 });

/** Columns and marble, with a huge piggy bank on the roof. */
export default function bank(model: Model): void {
  paving(model, [15.6, 15.6], material('#cfc5b4', { pattern: 'slab', size: 1.1 }));
  model.at({ x: -1.1, y: 0.16, z: -2 }, () => {
    model.box([WIDTH + 1.4, 0.8, DEPTH + 1.4], shaded(STONE, 0.85));
    model.at({ y: 0.8 }, () => drawTemple(model));
  });
  for (const x of [-5.6, 3.4]) cypress(model, { x, z: 6.4, scale: 0.62 });
  planter(model, { x: 6.8, z: 6.8, scale: 0.85 });
  hedge(model, [7.2, -7], [7.2, 0], 0.8, 0.7);
  streetLamp(model, { x: 7, z: 3.4 });
  streetLamp(model, { x: -7, z: 7 });
}

function drawTemple(model: Model): void {
  model.box([WIDTH, HEIGHT, DEPTH], STONE);
  onWalls(model, [WIDTH, DEPTH], (length, side) => {
    const bays = 4;
    for (let post = 0; post <= bays; post++)
      column(model, [0.42, HEIGHT], MARBLE, { x: (post / bays - 0.5) * (length - 0.4), z: 0.35 });
    for (let bay = 0; bay < bays; bay++) {
      const x = ((bay + 0.5) / bays - 0.5) * (length - 0.4);
      const isDoor = side === 0 && (bay === 1 || bay === 2);
      if (isDoor) door(model, [1.5, 3.4], GOLD, { x }, DARK);
      else wallWindow(model, [1.2, 3.6], { x, y: 1.3 }, { lit: 0.95, bars: 2, frame: GOLD, strength: 1.1 });
    }
    model.light(8, { y: 2.6, z: 2.6 }, '#ffbe6a', 1.5);
  });
  steps(model, [5, 1.6], 4, { y: -0.8, z: DEPTH / 2 + 1 }, MARBLE);
  const size = [WIDTH + 1, DEPTH + 1] as const;
  model.box([size[0], 0.8, size[1]], MARBLE, { y: HEIGHT });
  dentils(model, size, HEIGHT + 0.7, GOLD, 0.8);
  const roof = cornice(model, size, HEIGHT + 0.8, MARBLE, 0.9);
  flatRoof(model, size, roof, MARBLE, { height: 0.35 });
  model.box([6.8, 0.6, 4.6], STONE, { y: roof });
  drawPig(model, { y: roof + 0.6, turn: 0.1 });
}

function drawPig(model: Model, place: Placement): void {
  const dark = shaded(PINK, 0.55);
  model.at(place, () => {
    for (const x of [-1.3, 1.2])
      for (const z of [-0.8, 0.8]) model.cylinder([0.42, 0.5], 1, PINK, { x, z }, 14);
    model.ball(1.85, PINK, { y: 2.3, scale: [1.32, 1, 1.02] }, 4);
    model.ball(1.15, PINK, { x: 2, y: 2.6, scale: [0.9, 1, 1] }, 3);
    model.bar([2.7, 2.4, 0], [3.4, 2.4, 0], [0.6, 0.54], shaded(PINK, 0.85), 18);
    for (const z of [-0.22, 0.22]) model.ball(0.13, dark, { x: 3.4, y: 2.45, z }, 1);
    for (const side of [-1, 1]) {
      model.ball(0.15, DARK, { x: 2.85, y: 3.05, z: side * 0.55 }, 1);
      model.ball(0.15, WHITE, { x: 2.8, y: 3.15, z: side * 0.52 }, 1);
      model.bar([1.9, 3.3, side * 0.6], [2.2, 4.1, side * 0.85], [0.42, 0.08], dark, 8);
    }
    model.ring(0.32, 0.1, PINK, { x: -2.5, y: 2.6, turn: 0.4 });
    model.box([1.9, 0.1, 0.5], dark, { y: 4.1 });
    coin(model, 1.25, { y: 3.75, turn: 0.35 });
  });
}
