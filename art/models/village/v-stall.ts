import { cycle } from '../../kit/lists.ts';
import { material, shaded, WHITE, WOOD } from '../../kit/material.ts';
import type { FlatPoint, Model, Placement } from '../../kit/model.ts';

const WIDTH = 8;
const DEPTH = 5;
const CLOTH = '#d8432f';
const GOODS = ['#e8402c', '#f59b22', '#7fb93c', '#f7d23e', '#8e4a9e', '#e8742c', '#4f9a34', '#d8365f'];

export default function marketStall(model: Model): void {
  model.lot = 6.5;
  for (const x of [-WIDTH / 2, WIDTH / 2]) {
    for (const z of [-DEPTH / 2, DEPTH / 2]) model.box([0.3, z > 0 ? 4.4 : 5.6, 0.3], WOOD, { x, z });
  }
  drawRoof(model);
  drawCounter(model);
  model.box([WIDTH, 2.1, 0.2], WOOD, { z: -DEPTH / 2 });
  for (const x of [-4.2, 0, 4.2]) drawLantern(model, { x, y: 3.3, z: DEPTH / 2 + 1.15 });
  drawBarrel(model, { x: WIDTH / 2 + 0.4, z: DEPTH / 2 + 1 });
  drawCrate(model, '#f59b22', { x: -WIDTH / 2 + 0.2, z: DEPTH / 2 + 1.2, turn: 0.3 });
}

/** Stripes of cloth with rounded ends that hang over the front. */
function drawRoof(model: Model): void {
  const stripes = 10;
  const width = (WIDTH + 1.4) / stripes;
  const [front, back] = [DEPTH / 2 + 1, -DEPTH / 2 - 0.4];
  for (let index = 0; index < stripes; index++) {
    const cloth = index % 2 ? WHITE : material(CLOTH);
    const left = -(WIDTH + 1.4) / 2 + index * width;
    const right = left + width;
    model.quad([left, 4.3, front], [right, 4.3, front], [right, 5.9, back], [left, 5.9, back], cloth);
    model.slab(roundEnd(width, 0.35), 0.08, shaded(cloth, 0.92), { x: left + width / 2, y: 4.32, z: front });
  }
  for (const x of [-(WIDTH + 1.4) / 2, (WIDTH + 1.4) / 2]) {
    model.quad([x, 3.9, front], [x, 5.5, back], [x, 5.9, back], [x, 4.3, front], material(CLOTH));
  }
}

/** The hanging end of a stripe, straight for `drop` metres, then round. */
function roundEnd(width: number, drop: number): FlatPoint[] {
  const corners = Array.from({ length: 9 }, (_, corner): FlatPoint => {
    const angle = (corner / 8) * Math.PI;
    return [(-width / 2) * Math.cos(angle), -drop - (width / 2) * Math.sin(angle)];
  });
  return [[width / 2, 0], [-width / 2, 0], ...corners];
}

/** Two rows of open crates. The rear one is higher, so that both are visible. */
function drawCounter(model: Model): void {
  model.box([WIDTH - 0.5, 1.3, 1.9], WOOD, { z: 1.3 });
  model.box([WIDTH - 0.5, 2, 1.5], shaded(WOOD, 0.85), { z: -0.3 });
  for (let column = 0; column < 4; column++) {
    const x = -2.85 + column * 1.9;
    drawCrate(model, cycle(GOODS, column), { x, y: 1.3, z: 1.5 });
    drawCrate(model, cycle(GOODS, column + 4), { x, y: 2, z: -0.2 });
  }
}

function drawCrate(model: Model, goods: string, place: Placement): void {
  const [width, height, depth] = [1.7, 0.6, 1.35];
  model.at({ ...place, tilt: 0.16 }, () => {
    for (const side of [-1, 1]) {
      model.box([width, height, 0.1], shaded(WOOD, 1.4), { z: (side * depth) / 2 });
      model.box([0.1, height, depth], shaded(WOOD, 1.4), { x: (side * width) / 2 });
    }
    for (let piece = 0; piece < 20; piece++) {
      const [column, row] = [piece % 5, Math.floor(piece / 5)];
      const up = 0.5 + 0.14 * model.random();
      const fruit = shaded(material(goods, { gloss: 0.3 }), 0.85 + 0.35 * model.random());
      model.ball(0.23, fruit, { x: -0.66 + column * 0.33, y: up, z: -0.48 + row * 0.32 }, 1);
    }
  });
}

function drawBarrel(model: Model, place: Placement): void {
  model.at(place, () => {
    model.revolve(
      [
        [0.62, 0],
        [0.78, 0.6],
        [0.78, 0.9],
        [0.62, 1.5],
        [0.01, 1.45],
      ],
      WOOD,
      {},
      20,
    );
    for (const y of [0.3, 1.2]) model.cylinder(0.74, 0.12, material('#4a4f58'), { y }, 20);
    for (let apple = 0; apple < 9; apple++) {
      const [angle, reach] = [apple * 2.4, apple ? 0.36 : 0];
      const fruit = material(apple % 3 ? '#d9362b' : '#8fbf3c', { gloss: 0.3 });
      model.ball(0.24, fruit, { x: reach * Math.cos(angle), y: 1.6, z: reach * Math.sin(angle) }, 1);
    }
  });
}

function drawLantern(model: Model, place: Placement): void {
  model.at(place, () => {
    model.cylinder(0.03, 0.7, WOOD, {}, 5);
    model.ball(
      0.26,
      material('#ffe0a0', { glow: '#ffbf5a', strength: 2.8 }),
      { y: -0.15, scale: [1, 1.2, 1] },
      1,
    );
    model.light(5.5, { z: 0.3 }, '#ffc888', 1.1);
  });
}
