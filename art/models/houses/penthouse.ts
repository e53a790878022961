/*
 * Stacks a tower and a roof terrace from nested placements, so a part's height is counted from the
 * floor it stands on. The default export lifts the tower onto the paving, hands its four walls to
 * `drawWall` through `onWalls` and opens a new placement at the tower's top for the terrace, which
 * in turn places the glass home. `WIDTH`, `FLOORS` and `FLOOR` tie these parts together, so a
 * change to them moves walls, windows and terrace alike.
 */
import { curtainWall } from '../../kit/facades.ts';
import { planter, pool } from '../../kit/garden.ts';
import { GOLD, material, shaded, WHITE } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { solarPanels, vent } from '../../kit/rooftop.ts';
import { parasol, paving, streetLamp } from '../../kit/street.ts';
import { palmTree, roundTree } from '../../kit/trees.ts';
import { balcony, door, onWalls, WARM_LIGHT, wallWindow } from '../../kit/walls.ts';
import { lounger } from '../../kit/yard.ts';

const WIDTH = 8;
const FLOORS = 6;
const FLOOR = 2.7;
const BRICK = material('#2f7480', { pattern: 'brick', size: 0.36 });
const DECK = material('#c58d55', { pattern: 'plank', size: 0.4 });
const RAIL = material('#bfe6ee', { gloss: 0.7 });

/** A slim dark tower with a glass house, a garden and a pool on top. */
export default function penthouse(model: Model): void {
  paving(model, [15.4, 15.4]);
  model.at({ x: -0.6, y: 0.16, z: -0.8 }, () => {
    model.box([WIDTH, FLOORS * FLOOR + 0.6, WIDTH], BRICK);
    onWalls(model, [WIDTH, WIDTH], (length, side) => drawWall(model, length, side));
    // The offset must equal the height of the tower's box: 6 * 2.7 + 0.6 = 16.8.
    model.at({ y: FLOORS * FLOOR + 0.6 }, () => drawTerrace(model));
  });
  for (const [x, z] of [
    [-6.3, 6.2],
    [6.4, 6.3],
    [6.3, -6],
  ] as const)
    planter(model, { x, z });
  roundTree(model, { x: 6.3, z: 1.4, scale: 0.55 });
  streetLamp(model, { x: 3, z: 6.8 });
}

function drawWall(model: Model, length: number, side: number): void {
  // Strips centred on the wall's ends cover 0.3 of it at either side, which is why the lobby glass
  // below is 0.6 shorter than the wall.
  for (const x of [-length / 2, length / 2]) model.box([0.6, FLOORS * FLOOR, 0.4], WHITE, { x });
  const lobby = { lit: 1, light: WARM_LIGHT, frame: GOLD, bar: 0.2 };
  curtainWall(model, length - 0.6, { columns: 5, rows: 1, floor: FLOOR - 0.3 }, lobby);
  // Starts at 1 because the lobby fills the ground floor. The last pass, floor 5, has y 13.5 and
  // its windows end at 15.7, under the strips' top of 16.2.
  for (let floor = 1; floor < FLOORS; floor++) {
    const y = floor * FLOOR;
    model.box([length, 0.24, 0.24], WHITE, { y: y - 0.1 });
    for (const x of [-1.9, 1.9])
      wallWindow(model, [2.7, 1.75], { x, y: y + 0.45 }, { lit: 0.8, frame: GOLD, frameWidth: 0.09 });
    // Odd floors get the balcony under the left window and even ones under the right. Walls 2 and
    // 3 have none.
    if (side < 2) balcony(model, 3.4, { x: floor % 2 ? -1.9 : 1.9, y: y + 0.3 }, { panel: RAIL, depth: 1.1 });
  }
  // Wall 0 is the front; the entrance below belongs to it alone.
  if (side) return;
  door(model, [1.6, 2.3], BRICK, { z: 0.1 }, GOLD);
  model.box([3.6, 0.2, 2], GOLD, { y: 2.7, z: 1 });
  model.light(7, { y: 2, z: 2 }, '#ffb860', 1.3);
}

/** Wider than the walls below. */
function drawTerrace(model: Model): void {
  // The tower is 8 wide, so the terrace sticks out 2.2 on each side. The furniture positions below
  // are fixed numbers and do not follow this width.
  const width = 12.4;
  model.box([width - 1.6, 0.5, width - 1.6], shaded(WHITE, 0.8));
  model.box([width, 0.5, width], WHITE, { y: 0.5 });
  model.box([width - 0.4, 0.06, width - 0.4], DECK, { y: 1 });
  model.at({ y: 1 }, () => {
    onWalls(model, [width, width], (length) => {
      // Local z points out of the wall, so the negative value keeps the railing inside the
      // terrace's edge.
      model.box([length, 0.75, 0.06], RAIL, { z: -0.15 });
      model.box([length, 0.1, 0.14], GOLD, { y: 0.75, z: -0.15 });
    });
    model.at({ x: -1.8, z: -2 }, () => drawGlassHome(model));
    pool(model, [6.2, 1.9], { x: -1.6, z: 4.5 });
    parasol(model, '#f0455f', { x: 4.6, z: -3.4 });
    for (const z of [-0.9, 0.5]) lounger(model, { x: 4.4, z, turn: Math.PI / 2 }, '#38b6b0');
    palmTree(model, { x: 4.7, z: 4.5, scale: 0.6 });
    planter(model, { x: 5.2, z: -5.2, scale: 0.8 });
    planter(model, { x: -5.3, z: 2.4, scale: 0.7 });
  });
}

function drawGlassHome(model: Model): void {
  const [width, depth, height] = [7.6, 6.6, 3.3];
  model.box([width, height, depth], BRICK);
  onWalls(model, [width, depth], (length) => {
    curtainWall(
      model,
      length,
      { columns: 5, rows: 1, floor: height - 0.2, y: 0.1 },
      { lit: 1, light: WARM_LIGHT, frame: WHITE },
    );
    model.light(7, { y: 2, z: 1.6 }, '#ffb860', 1.1);
  });
  model.box([width + 1.6, 0.35, depth + 1.6], WHITE, { y: height });
  model.box([width + 1.2, 0.1, depth + 1.2], material('#7fa458', { pattern: 'lawn', size: 0.6 }), {
    y: height + 0.35,
  });
  // The lawn's top is at `height` + 0.45, so the panels and the vent start 0.05 inside it and show
  // no gap.
  solarPanels(model, 3, { x: -2.6, y: height + 0.4, z: -0.6 });
  vent(model, { x: 2, y: height + 0.4, z: -1.6 });
}
