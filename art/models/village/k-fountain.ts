/*
 * Builds a fountain from two revolved profiles, an eight-sided basin and a round pillar, then adds
 * spouts, flowers, a fish and two lights. The parts depend on each other through fixed heights:
 * the jets must end at the water, the flowers must sit on the rim, and the fish must stand on the
 * pillar.
 */
import { cycle } from '../../kit/lists.ts';
import { GOLD, material, STONE, shaded } from '../../kit/material.ts';
import type { FlatPoint, Model } from '../../kit/model.ts';

const SANDSTONE = material('#e6cfa4', { pattern: 'stone', size: 0.7 });
const WATER = material('#3fb4e0', { pattern: 'water', gloss: 0.6, glow: '#49c6ee', strength: 0.45 });
const DROP = material('#e6f8ff', { glow: '#a8e6ff', strength: 0.6 });
const BLOSSOMS = ['#f0455f', '#ffcf3f', '#ffffff', '#ff8fb5'];

/** An octagonal basin with a golden fish on a pillar, four spouts, and flowers. */
export default function villageFountain(model: Model): void {
  model.lot = 7;
  model.cylinder(6.4, 0.14, material('#cfc4b0', { pattern: 'slab', size: 0.9 }), { turn: Math.PI / 8 }, 8);
  // The basin and its water share this turn with the paving, so their eight sides run parallel.
  model.at({ turn: Math.PI / 8 }, () => {
    const basin: FlatPoint[] = [
      [4.6, 0],
      [4.4, 1.6],
      [4.8, 1.6],
      [4.8, 2],
      [4, 2],
      [4, 0.8],
    ];
    model.revolve(basin, SANDSTONE, {}, 8);
    // The radius of 4.05 slightly exceeds the basin's inner 4, so the edge of the water is hidden
    // in the wall.
    model.cylinder(4.05, 0.08, WATER, { y: 1.4 }, 8);
  });
  const pillar: FlatPoint[] = [
    [1.3, 1.2],
    [1, 2],
    [0.8, 4.4],
    [1.3, 4.8],
    [1.3, 5.3],
    [0.7, 5.7],
    [0.01, 5.8],
  ];
  model.revolve(pillar, STONE, {}, 20);
  for (let spout = 0; spout < 4; spout++)
    model.at({ turn: (spout * Math.PI) / 2 + 0.4 }, () => drawSpout(model));
  drawFlowers(model);
  model.at({ y: 5.7, turn: Math.PI / 4 }, () => drawFish(model));
  model.light(7, { y: 3, z: 3.4 }, '#7fdcff', 0.6);
  model.light(7, { x: 3.4, y: 3 }, '#ffc880', 0.6);
}

function drawSpout(model: Model): void {
  model.bar([0, 3.7, 0.7], [0, 3.8, 1.5], 0.14, GOLD, 7);
  for (let part = 0; part < 12; part++) {
    // Time runs from 0 to 1. The jet falls from 3.8 to 1.5, just above the water's top at 1.48,
    // while it moves out from 1.5 to 2.9.
    const time = part / 11;
    model.ball(0.17, DROP, { y: 3.8 - 2.3 * time * time, z: 1.5 + 1.4 * time }, 0);
  }
}

function drawFlowers(model: Model): void {
  const green = material('#4f9a34', { pattern: 'leaf' });
  for (let flower = 0; flower < 72; flower++) {
    // Three of each nine places stay empty, which gives eight clumps of six.
    if (flower % 9 < 3) continue;
    const angle = (flower / 72) * 2 * Math.PI;
    // A radius of 4.35 lies on the rim, between 4 and 4.8.
    const [x, z] = [4.35 * Math.sin(angle), 4.35 * Math.cos(angle)];
    model.ball(0.34, shaded(green, 0.8 + 0.4 * model.random()), { x, y: 2.15, z }, 0);
    model.ball(0.24, material(cycle(BLOSSOMS, flower)), { x: x * 1.04, y: 2.45, z: z * 1.04 }, 0);
  }
}

function drawFish(model: Model): void {
  model.ball(1, GOLD, { y: 1.5, roll: -0.2, scale: [0.6, 1.2, 0.5] }, 3);
  model.slab(
    [
      [0, 0.5],
      [-0.9, -0.1],
      [-0.25, 0],
      [0, 0.2],
      [0.25, 0],
      [0.9, -0.1],
    ],
    0.2,
    GOLD,
    { y: 0.1 },
  );
  for (const side of [-1, 1])
    model.ball(0.4, shaded(GOLD, 0.8), { x: side * 0.6, y: 1.3, roll: side * 0.7, scale: [0.5, 1, 0.3] }, 2);
  for (let drop = 0; drop < 7; drop++) {
    const time = drop / 6;
    // Both sprays start at x = 0.25 and y = 2.8, rise slightly and end at 2.2, 0.9 to either side.
    for (const side of [-1, 1])
      model.ball(0.14, DROP, { x: side * time * 0.9 + 0.25, y: 2.8 + 0.9 * time - 1.5 * time * time }, 0);
  }
}
