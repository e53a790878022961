/*
 * Revolved marble profiles form a basin and a raised bowl, and water discs, gold beads, coins,
 * lily pads and a star are then set onto them at fixed heights. Everything is drawn on one shared
 * model inside the callback given to inRoom. The basin's water surface, at 0.295 + 0.015 = 0.31,
 * ties the parts together: coins and lilies repeat it as plain numbers, so they must move with it.
 */
import { star } from '../../kit/emblems.ts';
import { inRoom } from '../../kit/furnish.ts';
import { GOLD, material, shaded } from '../../kit/material.ts';
import type { FlatPoint, Model } from '../../kit/model.ts';

const MARBLE = material('#f6efe4', { gloss: 0.35 });
const RED = material('#b9323a', { gloss: 0.3 });
const WATER = material('#49c2ea', { pattern: 'water', gloss: 0.7 });

/**
 * Each point is a radius and a height, running up the outside, over the rim and down the inside.
 */
const BASIN: FlatPoint[] = [
  [0.8, 0],
  [0.8, 0.05],
  [0.74, 0.09],
  [0.76, 0.26],
  [0.82, 0.3],
  [0.82, 0.35],
  [0.7, 0.35],
  [0.69, 0.2],
];
const BOWL: FlatPoint[] = [
  [0.17, 0.12],
  [0.11, 0.26],
  [0.075, 0.46],
  [0.12, 0.54],
  [0.34, 0.62],
  [0.42, 0.69],
  [0.39, 0.69],
  [0.28, 0.64],
];

/** The marble fountain in the lobby, with coins, water lilies, and a star on top. */
export default function hotelFountain(model: Model): void {
  inRoom(model, () => {
    for (const profile of [BASIN, BOWL]) model.revolve(profile, MARBLE, {}, 48);
    model.revolve(
      [
        [0.765, 0.12],
        [0.772, 0.23],
      ],
      RED,
      {},
      48,
    );
    // Beads sit 11.25 degrees apart, halfway up the red band and slightly outside its radius, so
    // that they stand out from it.
    for (let bead = 0; bead < 32; bead++)
      model.at({ turn: (bead / 32) * 2 * Math.PI }, () => model.ball(0.026, GOLD, { x: 0.782, y: 0.175 }, 1));
    // The radius slightly exceeds the inner wall's at this height, so the edge sinks into the
    // marble and leaves no gap.
    model.cylinder(0.7, 0.015, WATER, { y: 0.295 }, 48);
    model.cylinder(0.39, 0.012, WATER, { y: 0.672 }, 40);
    drawCoins(model);
    drawLilies(model);
    model.cylinder([0.07, 0.045], 0.24, MARBLE, { y: 0.66 }, 16);
    model.ball(0.06, GOLD, { y: 0.92 }, 2);
    model.at({ y: 1.07, turn: 0.75 * Math.PI }, () => star(model, 0.15, shaded(GOLD, 1.1), {}, 0.05));
  });
}

function drawCoins(model: Model): void {
  for (let coin = 0; coin < 26; coin++) {
    // Steps of 2.4 radians are close to the golden angle, which keeps the coins from lining up in
    // spokes. The reach starts at 0.46, outside the bowl's widest radius of 0.42.
    const [angle, reach] = [coin * 2.4, 0.46 + 0.2 * model.random()];
    const place = { x: reach * Math.cos(angle), y: 0.307, z: reach * Math.sin(angle) };
    model.cylinder(0.024, 0.006, GOLD, place, 10);
  }
}

function drawLilies(model: Model): void {
  for (const [x, z, size] of [
    [0.3, 0.5, 0.085],
    [0.46, 0.4, 0.06],
    [0.58, -0.14, 0.075],
    [-0.2, 0.58, 0.06],
  ] as const) {
    model.cylinder(size, 0.012, material('#4ba04a'), { x, y: 0.31, z }, 14);
    model.ball(size * 0.45, material('#ff8fc0'), { x, y: 0.34, z, scale: [1, 0.8, 1] }, 1);
  }
}
