import { pool } from '../../kit/garden.ts';
import { drawHull, type Hull } from '../../kit/hull.ts';
import { DARK, material, STEEL, WHITE } from '../../kit/material.ts';
import type { FlatPoint, Model } from '../../kit/model.ts';
import { LAMP } from './merchant.ts';

const SHELL = material('#fdfaf4', { gloss: 0.5 });
const GLASS = material('#1f2f42', { gloss: 0.9, glow: '#ffae45', strength: 1.4 });
const TEAK = material('#c08a52', { pattern: 'plank', size: 0.35 });
const HULL: Hull = {
  length: 27,
  beam: 6.2,
  side: 2.1,
  bow: 1.5,
  stern: 0.86,
  bands: [
    { top: 0.12, paint: material('#c8402f') },
    { top: 0.5, paint: material('#2f3f58', { gloss: 0.7 }) },
    { top: 1, paint: SHELL },
  ],
  deck: TEAK,
  rail: 0.35,
};

/** Four decks, a pool and a helicopter pad. */
export default function megaYacht(model: Model): void {
  drawHull(model, HULL);
  let y = 1.7;
  for (const [length, width, x] of [
    [17, 4.9, -1.6],
    [13, 4.3, -2],
    [8.6, 3.6, -2],
    [4.6, 2.8, -2.2],
  ] as const) {
    drawDeck(model, [length, width], x, y);
    y += 1.75;
  }
  model.at({ x: -2.8, y }, () => {
    model.bar([0, 0, -1], [-0.7, 1.8, 0], 0.16, SHELL);
    model.bar([0, 0, 1], [-0.7, 1.8, 0], 0.16, SHELL);
    for (const z of [-0.9, 0.9]) model.ball(0.5, SHELL, { x: 0.3, y: 0.5, z });
    model.box([0.2, 0.16, 1.6], STEEL, { x: -0.5, y: 1.8 });
    model.ball(0.16, LAMP, { x: -0.7, y: 2.2 }, 1);
  });
  pool(model, [2.4, 2.6], { x: -11.2, y: 1.75, scale: 0.9 });
  model.cylinder(1.9, 0.12, DARK, { x: 9.4, y: 2.3 }, 28);
  model.ring(1.6, 0.07, WHITE, { x: 9.4, y: 2.43, tilt: Math.PI / 2 });
  for (const z of [-0.45, 0.45]) model.box([1.4, 0.04, 0.22], WHITE, { x: 9.4, y: 2.42, z });
  model.box([0.22, 0.04, 0.9], WHITE, { x: 9.4, y: 2.42 });
}

/** Dark windows between white edges. The front leans back. */
function drawDeck(model: Model, [length, width]: FlatPoint, x: number, y: number): void {
  const half = length / 2;
  const outline = (grow: number, low: number, high: number): FlatPoint[] => [
    [-half - grow + low * 0.3, low],
    [half + grow - low * 1.2, low],
    [half + grow - high * 1.2, high],
    [-half - grow + high * 0.3, high],
  ];
  model.at({ x, y }, () => {
    model.slab(outline(0, 0, 1.6), width, SHELL);
    model.slab(outline(0.04, 0.5, 1.35), width + 0.08, GLASS);
    model.cushion([length * 0.98, 0.16, width + 0.7], SHELL, { x: -1, y: 1.6 }, 0.06);
    model.light(6, { x: -half - 0.6, y: 1 }, '#ffb860', 0.9);
  });
}
