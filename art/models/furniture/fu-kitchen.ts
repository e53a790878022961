import { inRoom } from '../../kit/furnish.ts';
import { cycle } from '../../kit/lists.ts';
import { BLACK, GOLD, material, painted, STEEL, shaded, WHITE } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

const WIDTH = 2.5;
const DEPTH = 0.62;
const TOP = 0.9;
const CUPBOARD = painted(material('#3f8f86'));
const WORKTOP = material('#d9a566', { pattern: 'plank', size: 0.16 });
const PLASTER = material('#eadfc9');
const TILES = material('#f5ecd8', { pattern: 'slab', size: 0.13 });
const FRUIT = [material('#e8452f'), material('#f5b52e'), material('#7fb53a')];

export default function kitchen(model: Model): void {
  inRoom(model, () => {
    model.box([0.04, 2.05, WIDTH], PLASTER, { x: -0.37 });
    model.box([0.03, 2.05, WIDTH], TILES, { x: -0.34 });
    drawBack(model);
    model.box([DEPTH - 0.08, 0.1, WIDTH - 0.04], BLACK, { x: -0.02 });
    model.box([DEPTH, TOP - 0.14, WIDTH], CUPBOARD, { y: 0.1 });
    model.box([DEPTH + 0.06, 0.05, WIDTH + 0.04], WORKTOP, { x: 0.01, y: TOP - 0.05 });
    for (const z of [-0.94, -0.32, 0.94]) drawFront(model, z);
    model.at({ z: 0.32 }, () => drawStove(model));
    model.at({ z: -0.62, y: TOP }, () => drawSink(model));
    model.at({ x: -0.19, y: 1.45 }, () => drawWallCupboards(model));
    model.at({ x: 0.02, y: TOP, z: 0.95 }, () => drawFruitBowl(model));
  });
}

/** Panels with three pictures of herbs, for kitchens that don't stand against a wall. */
function drawBack(model: Model): void {
  const x = -0.39;
  for (let panel = 0; panel < 5; panel++) {
    const z = (panel - 2) * 0.49;
    model.cushion([0.03, 0.74, 0.44], shaded(CUPBOARD, 1.05), { x, y: 0.14, z }, 0.01);
    model.cushion([0.03, 0.6, 0.3], shaded(CUPBOARD, 0.85), { x: x - 0.01, y: 0.21, z }, 0.01);
  }
  model.box([0.06, 0.06, WIDTH + 0.02], WORKTOP, { x, y: 0.94 });
  model.box([0.04, 0.1, WIDTH], shaded(CUPBOARD, 0.8), { x });
  for (const z of [-0.66, 0, 0.66]) {
    model.box([0.03, 0.62, 0.46], WORKTOP, { x, y: 1.2, z });
    model.box([0.032, 0.54, 0.38], WHITE, { x: x - 0.004, y: 1.24, z });
    const [foot, leaf] = [x - 0.024, material(z ? '#5a9a46' : '#86a83a')];
    model.bar([foot, 1.3, z], [foot, 1.7, z], 0.008, leaf, 5);
    for (let pair = 0; pair < 4; pair++) {
      for (const side of [-1, 1]) {
        const place = {
          x: foot,
          y: 1.42 + pair * 0.08,
          z: z + side * (0.07 - pair * 0.01),
          tilt: side * 0.9,
        };
        model.ball(0.05, leaf, { ...place, scale: [0.1, 1, 0.5] }, 1);
      }
    }
  }
}

function drawFront(model: Model, z: number): void {
  const x = DEPTH / 2;
  model.cushion([0.03, 0.16, 0.57], CUPBOARD, { x, y: 0.67, z }, 0.01);
  model.cushion([0.03, 0.5, 0.57], CUPBOARD, { x, y: 0.14, z }, 0.01);
  for (const y of [0.76, 0.56]) model.box([0.04, 0.025, 0.22], GOLD, { x: x + 0.03, y, z });
}

function drawStove(model: Model): void {
  const x = DEPTH / 2;
  model.cushion([0.05, 0.68, 0.6], STEEL, { x, y: 0.14 }, 0.01);
  model.box([0.02, 0.34, 0.46], material('#2a1c18', { gloss: 0.7, glow: '#ff8a2a', strength: 1.1 }), {
    x: x + 0.03,
    y: 0.22,
  });
  model.box([0.05, 0.03, 0.46], WHITE, { x: x + 0.05, y: 0.6 });
  for (const z of [-0.2, -0.07, 0.07, 0.2]) model.ball(0.03, BLACK, { x: x + 0.04, y: 0.74, z }, 1);
  model.box([0.5, 0.015, 0.56], BLACK, { x: 0.02, y: TOP });
  model.at({ x: -0.06, y: TOP + 0.015, z: -0.13 }, () => {
    model.cylinder(0.11, 0.15, material('#e2472f', { gloss: 0.5 }), {}, 20);
    model.cylinder([0.115, 0.05], 0.03, material('#f3d9a4'), { y: 0.15 }, 20);
    model.ball(0.022, BLACK, { y: 0.2 }, 1);
  });
  model.cylinder(0.1, 0.05, STEEL, { x: 0.12, y: TOP + 0.015, z: 0.14 }, 20);
  model.bar([0.16, TOP + 0.05, 0.2], [0.34, TOP + 0.08, 0.3], 0.014, BLACK, 6);
}

function drawSink(model: Model): void {
  model.box([0.38, 0.012, 0.5], STEEL);
  model.box([0.3, 0.008, 0.42], material('#6f7a83'), { y: 0.01 });
  model.cylinder(0.018, 0.28, STEEL, { x: -0.22 }, 8);
  model.bar([-0.22, 0.28, 0], [-0.04, 0.25, 0], 0.018, STEEL);
}

function drawWallCupboards(model: Model): void {
  for (const z of [-0.94, -0.32, 0.94]) {
    model.box([0.32, 0.6, 0.6], CUPBOARD, { z });
    model.cushion([0.03, 0.56, 0.57], CUPBOARD, { x: 0.17, y: 0.02, z }, 0.01);
    model.box([0.04, 0.14, 0.025], GOLD, { x: 0.2, y: 0.08, z: z + 0.2 });
    model.box([0.2, 0.012, 0.5], material('#ffe9c0', { glow: '#ffd28a', strength: 2 }), { y: -0.015, z });
  }
  model.slab(
    [
      [-0.17, 0],
      [0.26, 0],
      [0.26, 0.08],
      [0.02, 0.26],
      [0.02, 0.6],
      [-0.17, 0.6],
    ],
    0.56,
    STEEL,
    { z: 0.32 },
  );
  for (const z of [-0.6, 0.9]) model.light(9, { x: 0.2, y: -0.15, z }, '#ffc070', 0.9);
}

function drawFruitBowl(model: Model): void {
  model.revolve(
    [
      [0.05, 0],
      [0.09, 0.02],
      [0.16, 0.09],
      [0.15, 0.09],
      [0.08, 0.04],
    ],
    WHITE,
  );
  for (let fruit = 0; fruit < 6; fruit++) {
    const angle = fruit * 1.25;
    const place = { x: 0.07 * Math.cos(angle), y: 0.1 + (fruit % 2) * 0.03, z: 0.07 * Math.sin(angle) };
    model.ball(0.05, cycle(FRUIT, fruit), place, 1);
  }
}
