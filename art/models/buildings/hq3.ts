/*
 * Builds the keep in two stacked tiers: a broad lower storey with corner turrets and a gate, then
 * a narrower tower with turrets of its own and a crown on top. drawStorey() and drawTurret() serve
 * both tiers, with size and height telling them apart. The tiers are joined by plain numbers: 6.6
 * is both the lower storey's height and the level where drawKeep() starts. The kit's STONE is
 * imported as RUBBLE because a paler STONE is defined here.
 */
import { hedge, planter } from '../../kit/garden.ts';
import { GOLD, material, STONE as RUBBLE, shaded, WOOD } from '../../kit/material.ts';
import type { FlatPoint, Model, Placement } from '../../kit/model.ts';
import { flag, paving, streetLamp } from '../../kit/street.ts';
import { roundTree } from '../../kit/trees.ts';
import { door, onWalls, steps, wallLamp, wallWindow, windowRows } from '../../kit/walls.ts';
import { banner, battlements, crest } from './clan.ts';

const STONE = material('#dcd6cc', { pattern: 'stone', size: 0.75 });
const TRIM = material('#f4eee0');
const ROOF = material('#b83040', { pattern: 'tile', size: 0.55 });
const CROWN = material('#ffc93a', { gloss: 0.8, glow: '#ffb83a', strength: 0.8 });
const JEWEL = material('#6fd0ff', { gloss: 0.9, glow: '#5cc4ff', strength: 1.8 });

/** A high keep with four pointed turrets around a golden crown. */
export default function clanTower(model: Model): void {
  paving(model, [15.6, 15.6], material('#c4bcad', { pattern: 'slab', size: 1.1 }));
  model.at({ x: -0.9, y: 0.16, z: -1.6 }, () => {
    drawStorey(model, [11, 10.4], 6.6, 2);
    for (const [x, z] of [
      [5.2, 4.9],
      [-5.2, 4.9],
      [5.2, -4.9],
      [-5.2, -4.9],
    ] as const)
      drawTurret(model, 8.4, { x, z });
    model.at({ z: 5.2 }, () => drawGate(model));
    model.at({ y: 6.6 }, () => drawKeep(model));
  });
  roundTree(model, { x: 6.5, z: 6.4, scale: 0.48 });
  planter(model, { x: -6.6, z: 6.8, scale: 0.8 });
  hedge(model, [7.3, -7], [7.3, 3], 0.8, 0.7);
  for (const x of [-3.8, 2.2]) streetLamp(model, { x, z: 6.9 });
}

function drawStorey(model: Model, size: FlatPoint, height: number, rows: number): void {
  const [width, depth] = size;
  model.box([width, height, depth], STONE);
  onWalls(model, size, (length) => {
    // Columns follow the wall: 11 / 2.4 rounds to 5, 10.4 to 4 and 7 to 3. The rows share what is
    // left after 0.8 is set aside, so two rows in 6.6 are 2.9 high each.
    const grid = { columns: Math.round(length / 2.4), rows, floor: (height - 0.8) / rows, y: 0.6 };
    windowRows(model, length, grid, [0.95, 1.7], () => ({ lit: 0.9, bars: 1, frame: TRIM, lintel: TRIM }));
  });
  // The band ends at height + 0.1, exactly where the battlements start. Change both together.
  model.box([width + 0.7, 0.5, depth + 0.7], TRIM, { y: height - 0.4 });
  battlements(model, [width + 0.7, depth + 0.7], height + 0.1, STONE);
}

function drawKeep(model: Model): void {
  const [width, height] = [7, 13.6];
  drawStorey(model, [width, width], height, 4);
  onWalls(model, [width, width], () => {
    banner(model, [2, 6.6], { y: height - 1.2, z: 0.35 });
    model.light(7, { y: 2, z: 1.6 }, '#ffb058', 1.2);
  });
  // The frame already stands on the corner, so the turret gets an empty placement. It starts 4
  // below the keep's top and rises 1.4 above it, before its roof.
  for (const x of [-3.5, 3.5])
    for (const z of [-3.5, 3.5]) model.at({ x, y: height - 4, z }, () => drawTurret(model, 5.4, {}, 0.78));
  model.at({ y: height + 0.1 }, () => drawCrown(model));
}

/**
 * The size scales the radius and the roof, not the height, which the caller gives in full.
 */
function drawTurret(model: Model, height: number, place: Placement, size = 1): void {
  const radius = 1.35 * size;
  model.at(place, () => {
    // A size under 1 also means the turret hangs on a wall: this cone widens from 0.2 to the full
    // radius and meets it at y 0. A small turret on the ground would push the cone below it.
    if (size < 1) model.cylinder([0.2, radius], 1.4, shaded(STONE, 0.85), { y: -1.4 }, 18);
    model.cylinder(radius, height, STONE, {}, 18);
    model.cylinder(radius + 0.25, 0.4, TRIM, { y: height }, 18);
    // The extra eighth of a turn aims the windows along the diagonals, so one looks straight out
    // from the corner the turret stands on.
    for (let side = 0; side < 4; side++)
      model.at({ turn: (side * Math.PI) / 2 + Math.PI / 4 }, () =>
        wallWindow(model, [0.5, 1.2], { y: height - 2, z: radius - 0.02 }, { lit: 1, bars: 0, frame: TRIM }),
      );
    model.cylinder([radius + 0.5, 0.04], 3.4 * size, ROOF, { y: height + 0.4 }, 18);
    model.ball(0.22, GOLD, { y: height + 0.4 + 3.4 * size }, 1);
  });
}

function drawCrown(model: Model): void {
  const points = 8;
  model.cylinder(2.6, 0.5, RUBBLE, {}, 28);
  model.cylinder([2.1, 2.35], 1.5, CROWN, { y: 0.5 }, 32);
  for (let point = 0; point < points; point++) {
    const turn = (point / points) * 2 * Math.PI;
    model.at({ turn }, () => {
      // Four sides and a flattened z make a blade. It starts 0.1 below the rim, and its tilt
      // carries the tip out to 2.1 + 2.2 * sin(0.14) = 2.41 at y 4.08, where the ball sits. A new
      // tilt or length needs a new ball position.
      model.cylinder([0.85, 0.04], 2.2, CROWN, { y: 1.9, z: 2.1, tilt: 0.14, scale: [1, 1, 0.4] }, 4);
      model.ball(0.3, CROWN, { y: 4.1, z: 2.4 }, 2);
      // The band's radius at this height is about 2.22, so the jewel is half sunk in it.
      model.ball(0.34, JEWEL, { y: 1.2, z: 2.25 }, 1);
    });
  }
  flag(model, 7, '#c62f3a', { y: 0.4, scale: 1.15 });
}

function drawGate(model: Model): void {
  model.box([4.6, 5.4, 1.2], STONE);
  model.box([4.9, 0.4, 1.5], TRIM, { y: 5.4 });
  model.at({ z: 0.6 }, () => {
    door(model, [2.4, 3.1], WOOD, { y: 0.4 }, GOLD);
    for (const x of [-1.8, 1.8]) wallLamp(model, { x, y: 2.4 });
    crest(model, { y: 6.2, z: 0.3, scale: 0.85 });
    steps(model, [3, 0.9], 2, { z: 0.5 }, TRIM);
  });
}
