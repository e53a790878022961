import { fountain, hedge, hedgedLawn } from '../../kit/garden.ts';
import { GOLD, material } from '../../kit/material.ts';
import type { FlatPoint, Model } from '../../kit/model.ts';
import { gableRoof, hipRoof } from '../../kit/roofs.ts';
import { bench, column, flag, paving, streetLamp } from '../../kit/street.ts';
import { cypress, roundTree } from '../../kit/trees.ts';
import { cornice, dentils, door, onWalls, steps, wallWindow, windowRows } from '../../kit/walls.ts';

const SANDSTONE = material('#efe3cb', { pattern: 'stone', size: 0.6 });
const MARBLE = material('#f7efdf');
const FOOTING = material('#cbbda2', { pattern: 'stone', size: 0.55 });
const COPPER = material('#4fa08c', { pattern: 'seam', size: 0.8 });
const RIB = material('#7cc4ae');
const SLATE = material('#5b7488', { pattern: 'tile', size: 0.5 });
const FLOOR = 3.9;

/** A copper dome, and two wings around a forecourt with a fountain. */
export default function cityHall(model: Model): void {
  paving(model, [47.4, 47.4], material('#d8cbb2', { pattern: 'slab', size: 1.3 }));
  model.at({ y: 0.16, z: -7 }, () => {
    drawBlock(model, [30, 15], 3);
    for (const x of [-17.2, 17.2]) model.at({ x, z: 2.5 }, () => drawBlock(model, [9.6, 22], 2));
    model.at({ z: 7.5 }, () => drawPortico(model));
    model.at({ y: 3 * FLOOR + 3.4 }, () => drawDome(model));
  });
  drawForecourt(model);
}

function drawBlock(model: Model, size: FlatPoint, floors: number): void {
  const [width, depth] = size;
  const height = floors * FLOOR;
  model.box([width + 0.6, 1.3, depth + 0.6], FOOTING);
  model.box([width, height, depth], SANDSTONE, { y: 1.3 });
  onWalls(model, size, (length) => {
    const rows = { columns: Math.round(length / 2.5), rows: floors, floor: FLOOR, y: 1.3 };
    windowRows(model, length, rows, [1.15, 2.3], () => ({
      bars: 2,
      lintel: MARBLE,
      lit: 0.75,
      frame: MARBLE,
    }));
    for (let floor = 1; floor < floors; floor++) {
      model.box([length, 0.25, 0.25], MARBLE, { y: 1.3 + floor * FLOOR - 0.1, z: 0.08 });
    }
    for (const x of [-length / 2 + 0.4, length / 2 - 0.4])
      model.box([0.9, height, 0.25], MARBLE, { x, y: 1.3, z: 0.06 });
  });
  const roof = cornice(model, size, height + 1.3, MARBLE, 1.3);
  dentils(model, [width + 0.5, depth + 0.5], height + 1, MARBLE, 0.85);
  if (depth > width) {
    hipRoof(model, [depth, width], 2.6, SLATE, { y: roof, turn: Math.PI / 2 }, { over: 0.4, trim: MARBLE });
  } else hipRoof(model, size, 2.8, SLATE, { y: roof }, { over: 0.4, trim: MARBLE });
}

function drawPortico(model: Model): void {
  const [width, height] = [15, 10.6];
  steps(model, [width, 5.4], 6, { z: 2.8 }, MARBLE);
  door(model, [2.6, 4.6], material('#7a4a2c'), { y: 1.2 });
  for (const x of [-4.6, 4.6]) wallWindow(model, [1.5, 3.2], { x, y: 2.2 }, { lit: 1, bars: 2 });
  for (const x of [-6.6, -4, -1.4, 1.4, 4, 6.6])
    column(model, [0.58, height - 1.2], MARBLE, { x, y: 1.2, z: 4.2 });
  model.box([width, 1.1, 5.2], MARBLE, { y: height, z: 2.6 });
  const roof = { y: height + 1.1, z: 2.6, turn: Math.PI / 2 };
  gableRoof(model, [5.2, width], 3, SLATE, MARBLE, roof, { over: 0.4, trim: MARBLE });
  model.at({ y: height + 2.3, z: 5.25, tilt: Math.PI / 2 }, () => model.cylinder(0.8, 0.12, GOLD, {}, 20));
  for (const x of [-5, 0, 5]) model.light(11, { x, y: 4, z: 6.5 }, '#ffb860', 1.4);
}

function drawDome(model: Model): void {
  const [radius, height] = [5.2, 5.6];
  model.box([13, 2.6, 13], SANDSTONE);
  model.box([13.6, 0.5, 13.6], MARBLE, { y: 2.6 });
  model.at({ y: 3.1 }, () => {
    model.cylinder(radius, height, SANDSTONE, {}, 36);
    for (let bay = 0; bay < 12; bay++) {
      model.at({ turn: ((bay + 0.5) / 12) * 2 * Math.PI }, () =>
        wallWindow(model, [1.15, 3.1], { y: 1.2, z: radius + 0.03 }, { bars: 1, lit: 1, strength: 1.15 }),
      );
      model.at({ turn: (bay / 12) * 2 * Math.PI }, () =>
        column(model, [0.32, height], MARBLE, { z: radius + 0.55 }),
      );
    }
    model.cylinder(radius + 1.2, 0.6, MARBLE, { y: height }, 36);
    model.cylinder([radius + 0.8, radius + 0.5], 0.6, MARBLE, { y: height + 0.6 }, 36);
    model.at({ y: height + 1.2 }, () => drawCopper(model, radius + 0.3));
  });
}

function drawCopper(model: Model, radius: number): void {
  const tall = radius * 1.12;
  const arc = (part: number, out = 0): FlatPoint => {
    const angle = part * (Math.PI / 2);
    return [(radius + out) * Math.cos(angle) + 0.001, (tall + out) * Math.sin(angle)];
  };
  const levels = Array.from({ length: 15 }, (_, level) => level / 14);
  model.revolve(
    levels.map((part) => arc(part)),
    COPPER,
    {},
    48,
  );
  for (let rib = 0; rib < 12; rib++) {
    model.at({ turn: (rib / 12) * 2 * Math.PI }, () =>
      drawRib(
        model,
        levels.slice(0, 13).map((part) => arc(part, 0.12)),
      ),
    );
  }
  model.at({ y: tall - 0.2 }, () => {
    model.cylinder(1.5, 0.5, MARBLE, {}, 20);
    model.cylinder(1, 2.4, material('#ffeec2', { glow: '#ffd68a', strength: 2.4 }), { y: 0.5 });
    for (let post = 0; post < 8; post++) {
      const angle = (post / 8) * 2 * Math.PI;
      model.cylinder(0.15, 2.4, MARBLE, { x: 1.15 * Math.cos(angle), y: 0.5, z: 1.15 * Math.sin(angle) }, 6);
    }
    model.cylinder([1.5, 0.15], 1.7, COPPER, { y: 2.9 }, 20);
    flag(model, 4.6, '#d23b35', { y: 4.5, scale: 1.5 });
  });
}

function drawRib(model: Model, path: readonly FlatPoint[]): void {
  path.forEach(([reach, y], index) => {
    const next = path[index + 1];
    if (next)
      model.quad(
        [-0.16, y, reach],
        [0.16, y, reach],
        [0.16, next[1], next[0]],
        [-0.16, next[1], next[0]],
        RIB,
      );
  });
}

function drawForecourt(model: Model): void {
  fountain(model, { z: 15.6, scale: 1.5 });
  for (const side of [-1, 1]) {
    hedgedLawn(model, [10.4, 9], { x: side * 13.6, z: 16.6 });
    for (const z of [12.6, 20.4]) cypress(model, { x: side * 7.4, z, scale: 0.85 });
    roundTree(model, { x: side * 16.5, z: 16.6, scale: 0.95 });
    roundTree(model, { x: side * 11.4, z: 14.6, scale: 0.7 });
    bench(model, { x: side * 5.4, z: 20.4 });
    flag(model, 8, '#d23b35', { x: side * 9.6, z: 22.6, scale: 1.1 });
    for (const z of [8.6, 22.4]) streetLamp(model, { x: side * 5.6, z }, 4.4);
    streetLamp(model, { x: side * 22.6, z: 12 }, 4.4);
    hedge(model, [side * 22.9, -22], [side * 22.9, 9], 1.1, 0.9);
  }
}
