import { brilliant } from '../../kit/emblems.ts';
import { flowerBed, hedge } from '../../kit/garden.ts';
import { type Face, glassFace, squareRing, tintedGlass } from '../../kit/glass.ts';
import { cycle } from '../../kit/lists.ts';
import { material, shaded, WHITE } from '../../kit/material.ts';
import type { FlatPoint, Model, Placement, Point } from '../../kit/model.ts';
import { hipRoof } from '../../kit/roofs.ts';
import { column, paving, streetLamp } from '../../kit/street.ts';
import { cypress } from '../../kit/trees.ts';
import { cornice, door, onWalls, steps, WARM_LIGHT, windowRows } from '../../kit/walls.ts';

const WALL = material('#fbf4ea');
const SLATE = material('#3f5f8f', { pattern: 'tile', size: 0.42 });
const EDGE = material('#eafcff', { gloss: 0.6, glow: '#7fe6ff', strength: 0.95 });
const GRAVEL = material('#e6dac4', { pattern: 'rough' });

/** A white house with two wings and a crystal roof. */
export default function diamondMansion(model: Model): void {
  paving(model, [15.7, 15.7], GRAVEL);
  model.at({ y: 0.16, z: -2.6 }, () => {
    for (const x of [-4.9, 4.9]) drawWing(model, { x, z: 0.6 });
    drawHouse(model);
  });
  drawGarden(model);
}

function drawWalls(model: Model, size: FlatPoint, floors: number): number {
  const floor = 3;
  model.box([size[0] + 0.4, 0.5, size[1] + 0.4], WHITE);
  model.box([size[0], floors * floor + 0.4, size[1]], WALL);
  onWalls(model, size, (length) => {
    const rows = { columns: Math.round(length / 1.7), rows: floors, floor, y: 0.4 };
    windowRows(model, length, rows, [0.95, 1.8], () => ({ lit: 0.85, bars: 2, lintel: WHITE }));
    for (const x of [-length / 2, length / 2]) model.box([0.4, floors * floor, 0.3], WHITE, { x, y: 0.4 });
  });
  return cornice(model, size, floors * floor + 0.3, WHITE, 0.8);
}

function drawWing(model: Model, place: Placement): void {
  const size = [5, 6.4] as const;
  model.at(place, () => {
    const roof = drawWalls(model, size, 1);
    hipRoof(model, [size[1], size[0]], 2.6, SLATE, { y: roof, turn: Math.PI / 2 }, { over: 0.1 });
  });
}

function drawHouse(model: Model): void {
  const size = [7, 8] as const;
  const roof = drawWalls(model, size, 2);
  drawCrystalRoof(model, roof);
  model.at({ z: size[1] / 2 }, () => {
    steps(model, [4.4, 2], 3, { z: 1 }, WHITE);
    door(model, [1.5, 2.5], material('#2f7fa8'), { y: 0.6 });
    for (const x of [-1.8, -0.9, 0.9, 1.8]) column(model, [0.24, 5.6], WHITE, { x, y: 0.6, z: 1.5 });
    model.box([4.6, 0.5, 2.2], WHITE, { y: 6.1, z: 0.9 });
    model.slab(
      [
        [-2.4, 0],
        [2.4, 0],
        [0, 1.5],
      ],
      2.2,
      WALL,
      { y: 6.6, z: 0.9 },
    );
    brilliant(model, 0.62, 2, () => tintedGlass(model, { tint: '#3fc0e6', lit: 1, light: ['#8fe6ff'] }), {
      y: 6.7,
      z: 2.1,
      scale: [1, 1, 0.4],
    });
    model.light(7, { y: 2.6, z: 3.2 }, '#ffb85a', 1.4);
  });
}

function drawCrystalRoof(model: Model, y: number): void {
  const foot = squareRing(7.6, y, { columns: 2 });
  const shoulder = squareRing(7.2, y + 2.2, { columns: 2, turn: 0 });
  const table = squareRing(3.6, y + 4.6, { columns: 2 });
  const rings = [foot, shoulder, table, squareRing(0.1, y + 5, { columns: 2 })];
  const tones = [0.55, 1.25, 1.8, 0.8, 1.4];
  for (const [level, above] of rings.slice(1).entries()) {
    const below = rings[level] as Point[];
    for (const [step, left] of below.entries()) {
      const next = (step + 1) % below.length;
      const face: Face = [left, below[next] as Point, above[next] as Point, above[step] as Point];
      const glass = () =>
        tintedGlass(model, { tint: '#3fb4dc', lit: 0.7, light: [...WARM_LIGHT, '#8fe6ff'] });
      glassFace(model, face, [1.2, 1.2], () => shaded(glass(), cycle(tones, step * 2 + level * 3)));
      model.bar(left, above[step] as Point, 0.13, EDGE, 5);
      model.bar(left, below[next] as Point, 0.13, EDGE, 5);
    }
  }
}

function drawGarden(model: Model): void {
  for (const side of [-1, 1]) {
    hedge(model, [side * 7.3, 7.3], [side * 2, 7.3], 0.8, 0.6);
    model.box([4.8, 0.1, 3.4], material('#62b03e', { pattern: 'lawn', size: 1 }), {
      x: side * 4.8,
      y: 0.16,
      z: 4.9,
    });
    flowerBed(model, [3.4, 0.9], { x: side * 4.8, y: 0.2, z: 5.6 }, 18);
    cypress(model, { x: side * 2.4, z: 3.8, scale: 0.55 });
    streetLamp(model, { x: side * 1.7, z: 6.9 }, 2.8);
  }
  hedge(model, [7.3, 7], [7.3, -7], 0.8, 0.6);
}
