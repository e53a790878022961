/*
 * Builds the stone hall with a round tower at each front corner and a gate block between them.
 * Hall, towers and gate share one frame and overlap on purpose: the gate reaches x 3.3 while a
 * tower begins at 5 - 1.9 = 3.1, so no gap shows. The lamps, cypresses and red carpet lie outside
 * that frame and repeat its x offset of -0.4 in their own numbers. Moving the hall means moving
 * them too.
 */
import { hedge } from '../../kit/garden.ts';
import { GOLD, material, shaded, WOOD } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { gableRoof } from '../../kit/roofs.ts';
import { flag, paving, streetLamp } from '../../kit/street.ts';
import { cypress } from '../../kit/trees.ts';
import { door, onWalls, steps, wallLamp, wallWindow } from '../../kit/walls.ts';
import { banner, battlements, CLAN_RED, crest } from './clan.ts';

const STONE = material('#cfc3a8', { pattern: 'stone', size: 0.7 });
const TRIM = material('#efe5cd');
const SLATE = material('#46618a', { pattern: 'tile', size: 0.6 });

/** A stone hall between two round towers, with tall windows and banners. */
export default function clanHall(model: Model): void {
  paving(model, [15.6, 15.6], material('#bfb49c', { pattern: 'slab', size: 1.1 }));
  model.at({ x: -0.4, y: 0.16, z: -2.8 }, () => {
    drawHall(model);
    for (const x of [-5, 5]) drawRoundTower(model, { x, z: 3.9 });
    model.at({ z: 4.1 }, () => drawGate(model));
  });
  for (const x of [-6.8, 6]) cypress(model, { x, z: 6, scale: 0.6 });
  for (const x of [-2.9, 2.1]) streetLamp(model, { x, z: 6.8 });
  hedge(model, [7.2, -7], [7.2, -0.4], 0.9, 0.8);
  model.box([2.6, 0.05, 4], CLAN_RED, { x: -0.4, y: 0.16, z: 5.7 });
}

function drawHall(model: Model): void {
  const [width, depth, height] = [11, 7.6, 7.4];
  model.box([width, height, depth], STONE);
  model.box([width + 0.5, 1, depth + 0.5], shaded(STONE, 0.8));
  onWalls(model, [width, depth], (length, side) => {
    const bays = side % 2 ? 3 : 4;
    // The loop runs to bays inclusive because pillars stand at both ends of each bay. On the 11
    // long front the span is 10.4, giving x -5.2, -2.6, 0, 2.6 and 5.2.
    for (let bay = 0; bay <= bays; bay++) {
      const x = (bay / bays - 0.5) * (length - 0.6);
      model.box([0.7, height - 0.8, 0.6], TRIM, { x });
      // Banners go on the inner pillars of the short walls, at about x -1.17 and 1.17, and hang
      // clear of the pillar's face at 0.3.
      if (side % 2 && bay > 0 && bay < bays) banner(model, [0.9, 2.6], { x, y: 6.2, z: 0.5 });
    }
    for (let bay = 0; bay < bays; bay++) {
      // The added half puts a window midway between two pillars: -3.9, -1.3, 1.3 and 3.9 on the
      // front.
      const x = ((bay + 0.5) / bays - 0.5) * (length - 0.6);
      wallWindow(model, [1.2, 4.2], { x, y: 1.7 }, { lit: 1, bars: 2, frame: TRIM, lintel: TRIM });
    }
    if (side) model.light(8, { y: 2.6, z: 2.6 }, '#ffb058', 1.3);
  });
  // Without a turn the ridge runs along the width, so the gold spikes belong at the two x ends.
  gableRoof(model, [width, depth], 4.8, SLATE, STONE, { y: height }, { over: 0.5, trim: TRIM });
  for (const x of [-width / 2, width / 2]) model.cylinder([0.3, 0.05], 1.6, GOLD, { x, y: height + 4.9 }, 8);
}

function drawRoundTower(model: Model, place: Placement): void {
  const [radius, height] = [1.9, 10.4];
  model.at(place, () => {
    model.cylinder([radius + 0.3, radius], 1.6, shaded(STONE, 0.8), {}, 24);
    model.cylinder(radius, height, STONE, {}, 24);
    model.cylinder(radius + 0.35, 0.5, TRIM, { y: height }, 24);
    for (let side = 0; side < 6; side++)
      model.at({ turn: (side / 6) * 2 * Math.PI }, () => {
        // The wall curves back by about 0.03 at the edges of a window 0.7 wide, so it is sunk by
        // 0.02 to sit against it.
        for (const y of [4, 7.7])
          wallWindow(model, [0.7, 1.6], { y, z: radius - 0.02 }, { lit: 0.95, bars: 0, frame: TRIM });
      });
    model.cylinder([radius + 0.7, 0.05], 4.6, SLATE, { y: height + 0.5 }, 24);
    // The cone ends at height + 5.1. Starting the flag 0.5 lower hides its foot inside the tip.
    flag(model, 2.8, '#c62f3a', { y: height + 4.6, scale: 0.95 });
  });
}

function drawGate(model: Model): void {
  const [width, height] = [6.6, 6.4];
  model.box([width, height, 1.8], STONE);
  battlements(model, [width, 1.8], height, TRIM);
  // From here z 0 is the front face of the gate, half of its 1.8 depth.
  model.at({ z: 0.9 }, () => {
    door(model, [2.8, 3.6], WOOD, { y: 0.5 }, TRIM);
    crest(model, { y: 6.1, z: 0.4, scale: 0.98 });
    for (const x of [-2.3, 2.3]) wallLamp(model, { x, y: 2.7, z: 0.1 });
    steps(model, [3.4, 1], 3, { z: 0.5 }, TRIM);
  });
}
