import { cycle } from '../../kit/lists.ts';
import { material, STONE, shaded, WHITE } from '../../kit/material.ts';
import type { FlatPoint, Model, Placement } from '../../kit/model.ts';
import { prism } from '../../kit/towers.ts';
import { bush, roundTree } from '../../kit/trees.ts';

const WATER = material('#3fb0d8', { pattern: 'water', gloss: 0.7, glow: '#2f9fd0', strength: 0.4 });
const LEAF = material('#5fae48');
const LILIES = ['#ff8fc0', '#ffffff', '#ffd85a'];

/** With water lilies, reeds and a family of ducks. */
export default function pond(model: Model): void {
  const shore = (grow: number) =>
    Array.from({ length: 44 }, (_, step): FlatPoint => {
      const angle = (step / 44) * 2 * Math.PI;
      const reach = 11.4 + grow + 1.3 * Math.sin(2 * angle + 0.6) + 0.9 * Math.sin(3 * angle);
      return [reach * Math.sin(angle), reach * Math.cos(angle)];
    });
  prism(model, shore(0.9), 0, 0.3, material('#e4d0a0', { pattern: 'rough' }));
  prism(model, shore(0), 0.24, 0.12, WATER);
  for (const [step, [x, z]] of shore(0.6).entries())
    if (step % 7 !== 3)
      model.ball(
        0.9 + 0.4 * model.random(),
        shaded(STONE, 0.75 + 0.3 * model.random()),
        { x, y: 0.3, z, scale: [1, 0.7, 1] },
        1,
      );
  drawLilies(model);
  for (const [duck, [x, z]] of (
    [
      [3, 3],
      [0.2, 4.6],
      [-1.4, 5.6],
      [-3, 6.2],
    ] as const
  ).entries())
    drawDuck(model, { x, y: 0.4, z, turn: 0.5, scale: duck ? 0.75 : 1.35 }, duck > 0);
  for (const [x, z] of [
    [-10.6, 3],
    [-8.4, -7],
    [9.4, -5.6],
  ] as const)
    drawReeds(model, { x, z });
  roundTree(model, { x: -11.6, z: -11.6, scale: 1.15 });
  bush(model, { x: 12.4, z: -9.4, scale: 1.3 });
  bush(model, { x: -8.6, z: 12.2, scale: 1.2 });
  for (const [x, z] of [
    [6, 6],
    [-5, 1],
    [3, -6],
  ] as const)
    model.light(10, { x, y: 4, z }, '#8fe0ff', 0.7);
}

function drawLilies(model: Model): void {
  for (const [index, [x, z]] of (
    [
      [-4, -3],
      [-6, -1.4],
      [-3, -6],
      [5, -4],
      [7, -2.4],
      [4, -7],
      [7.4, 4.4],
      [-7, 5],
    ] as const
  ).entries()) {
    model.cylinder(1.15, 0.1, shaded(LEAF, 0.85 + 0.3 * model.random()), { x, y: 0.38, z }, 14);
    if (index % 2) continue;
    const blossom = material(cycle(LILIES, index / 2), { glow: cycle(LILIES, index / 2), strength: 0.3 });
    for (let petal = 0; petal < 6; petal++)
      model.at({ x, y: 0.7, z, turn: petal }, () =>
        model.ball(0.45, blossom, { x: 0.42, y: 0.15, roll: 0.6, scale: [1.2, 0.4, 0.7] }, 1),
      );
  }
}

function drawDuck(model: Model, place: Placement, isChick: boolean): void {
  const feathers = isChick ? material('#ffd83a') : WHITE;
  model.at(place, () => {
    model.ball(1, feathers, { y: 0.5, scale: [1.5, 0.8, 1] }, 2);
    model.ball(0.5, feathers, { x: -1.4, y: 0.9, roll: -0.6, scale: [1.2, 0.5, 0.7] }, 1);
    model.ball(0.62, feathers, { x: 1, y: 1.7 }, 2);
    model.ball(0.34, material('#ff9a2e'), { x: 1.7, y: 1.6, scale: [1.3, 0.45, 0.9] }, 1);
  });
}

function drawReeds(model: Model, place: Placement): void {
  model.at(place, () => {
    for (let reed = 0; reed < 13; reed++) {
      const [x, z] = [(model.random() - 0.5) * 2.6, (model.random() - 0.5) * 2.6];
      const height = 3 + 2.4 * model.random();
      model.bar([x, 0, z], [x * 1.4, height, z * 1.4], [0.13, 0.07], LEAF, 5);
      if (reed % 2)
        model.bar(
          [x * 1.4, height - 0.2, z * 1.4],
          [x * 1.45, height + 1, z * 1.45],
          0.22,
          material('#7a4a28'),
          7,
        );
    }
  });
}
