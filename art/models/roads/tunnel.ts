import { BLACK, DARK, material, STEEL, STONE, shaded } from '../../kit/material.ts';
import type { FlatPoint, Model, Point } from '../../kit/model.ts';
import { bush, pine } from '../../kit/trees.ts';
import { wallLamp } from '../../kit/walls.ts';

const GRASS = material('#63a63a', { pattern: 'leaf' });
/** Position of the tunnel's entrance along x. */
const FACE = 4.9;

/** A stone arch in a green hill. It faces +x. */
export default function tunnel(model: Model): void {
  model.lot = 7.4;
  drawHill(model);
  model.at({ x: FACE, turn: Math.PI / 2 }, () => drawArch(model));
  for (const z of [-1, 1]) {
    model.at({ x: FACE + 0.75, y: 4.4, z: z * 4.1, turn: Math.PI / 2 }, () => wallLamp(model, {}));
    model.box([2.4, 1.6, 1], STONE, { x: FACE + 1.4, z: z * 5.1 });
  }
}

/** Cross sections of the hill: position, half the width, and height. */
const HILL = [
  [FACE - 0.3, 5.3, 7.9],
  [2, 5.9, 8.1],
  [-1.5, 6.2, 7.6],
  [-4.2, 5.6, 5.9],
  [-6, 4.4, 3.4],
  [-7.1, 2.8, 1],
  [-7.4, 2, 0],
] as const;
const STEPS = 18;

function drawHill(model: Model): void {
  const at = (x: number, half: number, height: number, share: number): Point => {
    const way = Math.PI * share;
    return [x, height * Math.sin(way) ** 0.7, half * Math.cos(way)];
  };
  const rings = HILL.map(([x, half, height]) =>
    Array.from({ length: STEPS + 1 }, (_, step) => at(x, half, height, step / STEPS)),
  );
  model.skin(rings, GRASS);
  for (const [x, half, height] of HILL.slice(1, -2))
    for (let tuft = 0; tuft < 9; tuft++) {
      const [left, up, near] = at(x + 2 * model.random() - 1, half, height, 0.08 + 0.84 * model.random());
      const size = 0.35 + 0.35 * model.random();
      const green = shaded(GRASS, 0.8 + 0.4 * model.random());
      model.ball(size, green, { x: left, y: up - 0.15, z: near, scale: [1.4, 0.6, 1.4] }, 1);
    }
  pine(model, { x: -2.6, y: 6.6, z: -2.4, scale: 0.6 });
  bush(model, { x: 1.6, y: 7.6, z: 1.2, scale: 0.8 });
  bush(model, { x: -3.9, y: 4.9, z: 2.8, scale: 0.9 });
}

/** Seen from the front, with the track in the middle. */
function drawArch(model: Model): void {
  const round = Array.from({ length: 13 }, (_, step): FlatPoint => {
    const way = (Math.PI * step) / 12;
    return [3.1 * Math.cos(way), 3.9 + 2.9 * Math.sin(way)];
  });
  const wall: FlatPoint[] = [
    [-5.6, 0],
    [-5.6, 5.6],
    [-4, 8.3],
    [4, 8.3],
    [5.6, 5.6],
    [5.6, 0],
    [3.1, 0],
    ...round,
    [-3.1, 0],
  ];
  model.slab(wall, 1.3, STONE);
  model.box([6.6, 7, 0.2], BLACK, { z: -0.5 });
  for (const [index, [x, y]] of round.entries()) {
    if (index % 2) continue;
    const roll = (Math.PI * index) / 12 - Math.PI / 2;
    model.box([0.9, 0.9, 1.6], shaded(STONE, index === 6 ? 1.15 : 0.84), { x, y: y - 0.1, roll });
  }
  model.box([8.8, 0.5, 1.8], shaded(STONE, 1.1), { y: 8.3 });
  for (const x of [-1, 1]) model.box([0.3, 0.35, 1.6], STEEL, { x: 1.5 * x });
  model.box([6, 0.12, 1.5], DARK);
}
