/*
 * Builds the log lodge on a lawn, with a campfire ringed by log seats, a partial stake fence and a
 * banner post. drawLodge() works upwards: stone base, log walls, a filler under the eaves, then
 * the turned gable roof with its ornaments. Everything above the base is drawn in a frame raised
 * by 0.6, while steps and chimney use the lodge's ground level. Roof ornaments are placed by sums
 * on height and depth, so they follow the walls but not the roof's own rise.
 */
import { GOLD, material, STONE, shaded, WOOD } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { chimney, gableRoof } from '../../kit/roofs.ts';
import { paving } from '../../kit/street.ts';
import { logWalls } from '../../kit/timber.ts';
import { pine } from '../../kit/trees.ts';
import { door, onWalls, steps, wallLamp, wallWindow } from '../../kit/walls.ts';
import { campfire, firewood, steppingStones } from '../../kit/yard.ts';
import { banner, CLAN_RED, crest } from './clan.ts';

const TILES = material('#3f7a5c', { pattern: 'tile', size: 0.6 });
const GRASS = material('#74ad48', { pattern: 'lawn', size: 1.4 });
const LOG = material('#a86c3c');

/** A log lodge with a roof almost to the ground, a campfire, and a fence of stakes. */
export default function clanHouse(model: Model): void {
  paving(model, [15.4, 15.4], GRASS);
  model.at({ x: -0.8, y: 0.16, z: -2.8 }, () => drawLodge(model));
  campfire(model, { x: 2.6, y: 0.16, z: 5.2 });
  for (const [x, z, turn] of [
    [0.6, 5.6, 1.5],
    [4.7, 5.3, 1.6],
    [2.8, 7, 0.1],
  ] as const)
    model.at({ x, y: 0.45, z, turn, roll: Math.PI / 2 }, () =>
      model.cylinder(0.34, 1.9, WOOD, { y: -0.95 }, 10),
    );
  steppingStones(model, [-0.8, 3], [-0.8, 7], 1.6);
  // One loop builds three runs: eight stakes back along the left edge, six along the front, and
  // eight on the right. At 0.62 apart, the left run goes from z 6.8 to 2.46.
  for (let stake = 0; stake < 8; stake++) {
    drawStake(model, { x: -7.2, z: 6.8 - stake * 0.62 });
    if (stake < 6) drawStake(model, { x: -7.2 + stake * 0.62, z: 7.2 });
    drawStake(model, { x: 7.2, z: 2.4 - stake * 0.62 });
  }
  firewood(model, 5, { x: 6, y: 0.16, z: 0.4, turn: Math.PI / 2 });
  drawBannerPost(model, { x: -4.4, z: 5.4 });
  pine(model, { x: 6.4, z: -6, scale: 0.75 });
}

function drawLodge(model: Model): void {
  const [width, depth, height] = [9, 8.4, 3.2];
  model.box([width + 1, 0.6, depth + 1], STONE);
  model.at({ y: 0.6 }, () => {
    logWalls(model, [width, depth], height, LOG);
    onWalls(model, [width, depth], (_, side) => {
      // These two windows fit all four walls, since 2.9 + 0.75 = 3.65 stays inside the shorter
      // half length of 4.2. The z of 0.28 brings them out past the round logs.
      for (const x of [-2.9, 2.9])
        wallWindow(model, [1.5, 1.5], { x, y: 1, z: 0.28 }, { lit: 1, bars: 2, shutters: CLAN_RED });
      if (side === 0) door(model, [1.9, 2.5], CLAN_RED, { z: 0.26 }, WOOD);
      if (side === 2) wallWindow(model, [1.4, 1.4], { y: 1, z: 0.28 }, { lit: 1, bars: 2 });
      if (side % 2 === 0) for (const x of [-1.5, 1.5]) wallLamp(model, { x, y: 2.2, z: 0.26 });
    });
    const gable = shaded(LOG, 0.85);
    const style = { over: 1.3, trim: WOOD };
    // The filler ends at height + 0.7 and the roof begins at height + 0.65, so they overlap and no
    // slit opens.
    model.box([width - 0.1, 0.7, depth - 0.1], gable, { y: height });
    // Untilted: none
    gableRoof(model, [depth, width], 6.6, TILES, gable, { y: height + 0.65, turn: Math.PI / 2 }, style);
    for (const side of [0, Math.PI])
      model.at({ turn: side }, () => {
        for (const x of [-1.1, 1.1])
          wallWindow(model, [1.2, 1.5], { x, y: height + 0.7, z: depth / 2 + 0.05 }, { lit: 1, bars: 2 });
        drawCrossedBeams(model, { y: height + 7, z: depth / 2 + 1.3 });
      });
    // The crest hangs on the front gable alone. Its z is 0.2 beyond the roof's overhang of 1.3, or
    // the roof edge would hide it.
    crest(model, { y: height + 4.4, z: depth / 2 + 1.5, scale: 0.92 });
  });
  steps(model, [2.6, 1], 3, { z: depth / 2 + 0.9 });
  chimney(model, 4.2, STONE, { x: 2.6, y: 6.6, z: -2.4, scale: 1.2 });
}

/** The ends of the roof beams, carved like horns. */
function drawCrossedBeams(model: Model, place: Placement): void {
  model.at(place, () => {
    for (const side of [-1, 1]) {
      // Each beam starts on the opposite side, at -0.9, and ends at 1, so the pair crosses near y
      // 0.18. The gold balls sit on the upper ends.
      model.bar([side * -0.9, -1, 0], [side * 1, 1.5, 0], 0.2, WOOD, 6);
      model.ball(0.27, GOLD, { x: side, y: 1.5 }, 1);
    }
  });
}

function drawStake(model: Model, place: Placement): void {
  // Shade and height come from separate random draws. The tip has a fixed place, 1.8 to 2.4, so
  // all stakes end level.
  const wood = shaded(LOG, 0.75 + 0.4 * model.random());
  model.at(place, () => {
    model.cylinder(0.27, 1.7 + 0.3 * model.random(), wood, {}, 7);
    model.cylinder([0.27, 0.02], 0.6, wood, { y: 1.8 }, 7);
  });
}

function drawBannerPost(model: Model, place: Placement): void {
  model.at(place, () => {
    model.cylinder([0.16, 0.12], 5.6, WOOD, {}, 8);
    banner(model, [1.7, 3.2], { y: 5.2, z: 0.24 });
    model.ball(0.24, GOLD, { y: 5.7 }, 1);
  });
}
