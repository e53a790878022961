import { material, STEEL, STONE, shaded, WOOD } from '../../kit/material.ts';
import type { Model, Point } from '../../kit/model.ts';
import { bush } from '../../kit/trees.ts';

const HEIGHT = 12;
const RED = material('#d8402f');

/** An iron tower over a tank. The game draws the turning wheel. */
export default function windPump(model: Model): void {
  model.lot = 6;
  drawTower(model);
  model.at({ y: HEIGHT + 0.6, turn: Math.PI / 4 }, () => drawVane(model));
  drawTank(model);
  bush(model, { x: -3.4, z: 3, scale: 0.7 });
}

function drawTower(model: Model): void {
  const corner = (side: number, part: number): Point => {
    const reach = 2.5 * (1 - part) + 0.35 * part;
    const angle = ((side + 0.5) * Math.PI) / 2;
    return [reach * Math.SQRT2 * Math.sin(angle), part * HEIGHT, reach * Math.SQRT2 * Math.cos(angle)];
  };
  for (let side = 0; side < 4; side++) {
    model.bar(corner(side, 0), corner(side, 1), 0.16, STEEL, 6);
    for (const [low, high] of [
      [0.02, 0.3],
      [0.3, 0.55],
      [0.55, 0.76],
      [0.76, 0.94],
    ] as const) {
      model.bar(corner(side, high), corner(side + 1, high), 0.09, STEEL, 5);
      model.bar(corner(side, low), corner(side + 1, high), 0.06, STEEL, 4);
      model.bar(corner(side + 1, low), corner(side, high), 0.06, STEEL, 4);
    }
  }
  model.box([1.8, 0.2, 1.8], WOOD, { y: HEIGHT * 0.88 });
  model.bar([0, 0, 0], [0, HEIGHT, 0], 0.07, shaded(STEEL, 0.8), 5);
}

function drawVane(model: Model): void {
  model.bar([0, 0, -3.4], [0, 0, 1.1], 0.13, STEEL, 7);
  model.slab(
    [
      [-1.1, -0.3],
      [0.9, -1],
      [0.9, 1],
      [-1.1, 0.3],
    ],
    0.12,
    RED,
    { z: -3.9, turn: Math.PI / 2 },
  );
}

function drawTank(model: Model): void {
  const water = material('#3aa7d8', { pattern: 'water', gloss: 0.6, glow: '#3aa7d8', strength: 0.2 });
  model.at({ x: 3.2, z: 3.2 }, () => {
    model.revolve(
      [
        [1.9, 0],
        [1.9, 1.4],
        [1.65, 1.4],
        [1.65, 0.9],
      ],
      STONE,
      {},
      24,
    );
    model.cylinder(1.65, 0.05, water, { y: 1.15 }, 24);
  });
  model.bar([0, 1.8, 0], [2.4, 1.8, 2.4], 0.12, STEEL, 6);
  model.bar([2.4, 1.8, 2.4], [2.4, 1.3, 2.4], 0.1, STEEL, 6);
}
