import type { View } from '../../catalogue.ts';
import { car } from '../../kit/car.ts';
import { curtainWall } from '../../kit/facades.ts';
import { planter } from '../../kit/garden.ts';
import { cycle } from '../../kit/lists.ts';
import { DARK, material, shaded, WHITE } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { flatRoof } from '../../kit/roofs.ts';
import { airConditioner, solarPanels, vent } from '../../kit/rooftop.ts';
import { flag, paving, streetLamp } from '../../kit/street.ts';
import { roundTree } from '../../kit/trees.ts';
import { onWalls, WARM_LIGHT } from '../../kit/walls.ts';

const SIZE = [43, 21] as const;
const HEIGHT = 10;
const PLUM = material('#8a4fa8', { pattern: 'seam', size: 1.1 });
const LIME = material('#b8dc3f', { gloss: 0.2, glow: '#b8e83a', strength: 0.5 });
const ASPHALT = material('#6b6d74', { pattern: 'rough' });
const PAINTS = ['#d8433a', '#f4efe4', '#3f7fc0', '#f2b634', '#4f9a6a', '#39404c', '#e07a34', '#9fc0d0'];

/** A large store with a car park, and a huge shopping bag as its entrance. */
export default function bigStore(model: Model, { part }: View): void {
  paving(model, [47.4, 47.4]);
  drawStore(model);
  drawBag(model, { x: 5, z: 0.8 });
  drawCarPark(model, part === 'closed');
}

function drawStore(model: Model): void {
  model.at({ z: -11.6 }, () => {
    model.box([SIZE[0], HEIGHT, SIZE[1]], PLUM);
    onWalls(model, SIZE, (length, side) => {
      const panes = { columns: Math.round(length / 2), rows: 1, floor: 3.6, y: 0.5 };
      curtainWall(model, length - 2, panes, {
        lit: 0.95,
        light: WARM_LIGHT,
        tint: '#5aa5c4',
        frame: WHITE,
        fin: 0.4,
      });
      model.box([length + 0.6, 0.9, 1.6], LIME, { y: 4.4, z: 0.6 });
      model.box([length + 0.5, 0.6, 0.5], LIME, { y: HEIGHT - 0.5 });
      const count = side % 2 ? 3 : 6;
      for (let sign = 0; sign < count; sign++)
        drawGoods(model, sign + side, ((sign + 0.5) / count - 0.5) * (length - 2));
      for (const x of [-length / 3, 0, length / 3]) model.light(8, { x, y: 3, z: 3 }, '#ffbe70', 1.2);
    });
    flatRoof(model, [SIZE[0] + 0.6, SIZE[1] + 0.6], HEIGHT, WHITE, { height: 0.8 });
    for (const z of [-6.6, -2.6, 1.4]) solarPanels(model, 9, { x: -18.4, y: HEIGHT, z });
    for (const x of [3, 6.4, 9.8]) airConditioner(model, { x, y: HEIGHT, z: -6.4, scale: 1.5 });
    for (const x of [13, 15, 17]) vent(model, { x, y: HEIGHT, z: -3, scale: 1.5 });
    model.box([12, 0.8, 3], material('#9fd6e8', { gloss: 0.6, glow: '#ffc878', strength: 1.6 }), {
      x: 12,
      y: HEIGHT,
      z: 3,
    });
  });
}

/** White shapes of the goods on the wall. */
function drawGoods(model: Model, kind: number, x: number): void {
  const paint = material('#fff6e2', { glow: '#ffe0a0', strength: 1.4 });
  model.at({ x, y: 6, z: 0.12 }, () => {
    const shapes = [
      () => {
        model.box([2.6, 0.9, 0.2], paint, { y: 0.3 });
        model.box([0.6, 1.5, 0.2], paint, { x: -1.3, y: 0.3 });
        model.box([0.6, 1.5, 0.2], paint, { x: 1.3, y: 0.3 });
      },
      () => {
        model.box([0.3, 1.6, 0.2], paint);
        model.box([1.5, 0.25, 0.2], paint);
        model.slab(
          [
            [-1.1, 1.4],
            [1.1, 1.4],
            [0.6, 2.5],
            [-0.6, 2.5],
          ],
          0.2,
          paint,
        );
      },
      () => {
        model.box([0.35, 2.3, 0.2], paint, { x: -0.8 });
        model.box([1.9, 0.35, 0.2], paint, { y: 1 });
        model.box([0.35, 1.1, 0.2], paint, { x: 0.8 });
      },
    ];
    cycle(shapes, kind)();
  });
}

function drawBag(model: Model, place: Placement): void {
  const size = [12, 7] as const;
  const height = 15;
  const paper = material('#ff8a3c', { glow: '#ff7a2a', strength: 0.2 });
  model.at(place, () => {
    model.box([size[0], height, size[1]], paper);
    model.box([size[0] + 0.3, 1, size[1] + 0.3], shaded(paper, 0.85), { y: height - 1 });
    model.box([size[0] - 0.8, 0.1, size[1] - 0.8], DARK, { y: height });
    onWalls(model, size, (length, side) => {
      const heart = material('#fff6e2', { glow: '#ffe0a0', strength: 1.8 });
      model.at({ y: 9.4, z: 0.1 }, () => {
        const scale = side % 2 ? 0.7 : 1;
        for (const x of [-1.15, 1.15]) {
          model.at({ x: x * scale, y: 0.6 * scale, tilt: Math.PI / 2 }, () =>
            model.cylinder(1.5 * scale, 0.2, heart, {}, 24),
          );
        }
        model.slab(
          [
            [0, -3 * scale],
            [2.45 * scale, -0.1 * scale],
            [0, 1.2 * scale],
            [-2.45 * scale, -0.1 * scale],
          ],
          0.2,
          heart,
          { z: 0.1 },
        );
      });
      const panes = { columns: side % 2 ? 3 : 5, rows: 1, floor: 4.2, y: 0.2 };
      curtainWall(model, length - 2.4, panes, { lit: 1, light: WARM_LIGHT, frame: WHITE, tint: '#6ab8c8' });
      model.box([length, 0.4, 2], LIME, { y: 4.6, z: 1 });
      model.light(8, { y: 3, z: 3 }, '#ffbe70', 1.4);
    });
    for (const z of [-size[1] / 2 + 0.4, size[1] / 2 - 0.4]) {
      model.at({ y: height - 0.4, z, scale: [1, 1.35, 1] }, () => model.ring(2.6, 0.32, WHITE));
    }
  });
}

/** Rows of cars between painted lines. Empty outside of opening hours. */
function drawCarPark(model: Model, isEmpty: boolean): void {
  const [width, slot] = [46, 3.5];
  model.box([width, 0.08, 18.6], ASPHALT, { y: 0.16, z: 14 });
  const slots = Math.floor(width / slot) - 1;
  for (const [row, z] of [9.2, 19].entries()) {
    for (let index = 0; index <= slots; index++) {
      const x = (index - slots / 2) * slot;
      model.box([0.16, 0.04, 6.4], WHITE, { x, y: 0.24, z });
      const isGate = row === 0 && x > -4 && x < 12;
      if (index === slots || isGate || model.random() < 0.25) continue;
      const turn = model.random() < 0.5 ? Math.PI / 2 : -Math.PI / 2;
      if (isEmpty) continue;
      const paint = material(cycle(PAINTS, index * 3 + row), { gloss: 0.5 });
      model.at({ x: x + slot / 2, y: 0.2, z, turn, scale: 1.25 }, () => car(model, paint));
    }
  }
  for (const x of [-22, 22]) {
    roundTree(model, { x, z: 3.4, scale: 0.6 });
    planter(model, { x, z: 22.4 });
  }
  for (const x of [-14, 0, 14]) streetLamp(model, { x, z: 23 }, 4.6);
  for (const x of [-9, -6, 15, 18]) flag(model, 8, x % 2 ? '#8a4fa8' : '#ff8a3c', { x, z: 4.2, scale: 1.1 });
}
