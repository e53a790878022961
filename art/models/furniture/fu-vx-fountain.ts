import { inRoom } from '../../kit/furnish.ts';
import { GOLD, material, shaded } from '../../kit/material.ts';
import type { FlatPoint, Model } from '../../kit/model.ts';

const MARBLE = material('#f7f2ea', { gloss: 0.35 });
const WATER = material('#43bfe8', { pattern: 'water', gloss: 0.7, glow: '#49c6ee', strength: 0.4 });
const DROP = material('#b9ebfb', { gloss: 0.8 });

const BASIN: FlatPoint[] = [
  [0.76, 0],
  [0.8, 0.06],
  [0.72, 0.12],
  [0.74, 0.3],
  [0.81, 0.34],
  [0.81, 0.39],
  [0.69, 0.39],
  [0.67, 0.2],
];
const PILLAR: FlatPoint[] = [
  [0.24, 0.1],
  [0.2, 0.36],
  [0.1, 0.46],
  [0.085, 0.66],
  [0.14, 0.74],
  [0.4, 0.86],
  [0.45, 0.93],
  [0.41, 0.93],
  [0.3, 0.86],
];
const TOP: FlatPoint[] = [
  [0.1, 0.84],
  [0.06, 0.98],
  [0.06, 1.12],
  [0.2, 1.2],
  [0.24, 1.27],
  [0.2, 1.27],
  [0.1, 1.22],
];

/** Three marble bowls, a golden fish, and a bucket beside them. */
export default function fountain(model: Model): void {
  inRoom(model, () => {
    model.lot = 8;
    for (const profile of [BASIN, PILLAR, TOP]) model.revolve(profile, MARBLE, {}, 48);
    for (let bead = 0; bead < 44; bead++)
      model.at({ turn: (bead / 44) * 2 * Math.PI }, () =>
        model.ball(0.026, shaded(MARBLE, 0.93), { x: 0.765, y: 0.3 }, 1),
      );
    for (const [radius, y] of [
      [0.69, 0.33],
      [0.4, 0.915],
      [0.2, 1.255],
    ] as const)
      model.cylinder(radius, 0.015, WATER, { y }, 40);
    pour(model, 10, [0.43, 0.93], [0.58, 0.35]);
    pour(model, 7, [0.22, 1.27], [0.33, 0.93]);
    drawFish(model);
    for (const [x, z, size] of [
      [0.46, 0.36, 0.1],
      [0.3, 0.5, 0.075],
      [0.56, -0.1, 0.08],
    ] as const) {
      model.cylinder(size, 0.012, material('#4ba04a'), { x, y: 0.345, z }, 14);
      model.ball(size * 0.4, material('#ff8fc0'), { x, y: 0.375, z, scale: [1, 0.8, 1] }, 1);
    }
    drawBucket(model);
  });
}

/** Threads of water that fall from a rim. */
function pour(model: Model, threads: number, [reach, top]: FlatPoint, [end, foot]: FlatPoint): void {
  for (let thread = 0; thread < threads; thread++)
    model.at({ turn: ((thread + 0.5) / threads) * 2 * Math.PI }, () => {
      for (let drop = 0; drop < 11; drop++) {
        const time = drop / 10;
        const place = { x: reach + (end - reach) * time, y: top + (foot - top) * time * time };
        model.ball(0.011 + 0.007 * time, DROP, { ...place, scale: [1, 2.2, 1] }, 1);
      }
      model.ball(0.05, DROP, { x: end, y: foot, scale: [1, 0.35, 1] }, 1);
    });
}

function drawFish(model: Model): void {
  const gold = shaded(GOLD, 1.15);
  model.at({ y: 1.27 }, () => {
    model.ball(0.11, gold, { x: 0.02, y: 0.1, scale: [1.15, 1, 0.7] }, 3);
    model.bar([-0.04, 0.13, 0], [-0.12, 0.31, 0], [0.08, 0.035], gold, 12);
    for (const side of [-1, 1])
      model.ball(
        0.08,
        gold,
        { x: -0.13 + side * 0.05, y: 0.37, roll: -side * 0.6, scale: [0.5, 1.1, 0.3] },
        2,
      );
    for (const side of [-1, 1])
      model.ball(0.018, material('#2b2f3a'), { x: 0.1, y: 0.14, z: side * 0.06 }, 1);
    for (let drop = 0; drop < 9; drop++) {
      const time = drop / 8;
      model.ball(0.017, DROP, { x: 0.14 + 0.22 * time, y: 0.12 + 0.24 * time - 0.62 * time * time }, 1);
    }
  });
}

function drawBucket(model: Model): void {
  const tin = material('#f5b92e', { gloss: 0.4 });
  model.at({ x: 0.72, z: 0.7 }, () => {
    model.cylinder([0.085, 0.115], 0.19, tin, {}, 20);
    model.ring(0.115, 0.011, shaded(tin, 0.7), { y: 0.19, tilt: Math.PI / 2 });
    model.cylinder(0.1, 0.006, WATER, { y: 0.188 }, 20);
  });
}
