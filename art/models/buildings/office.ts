/*
 * Builds a brick tower by stacking the entries of one table from the ground up. A running height
 * is passed from part to part, and each part brings its walls, cornice and roof, then a garden if
 * another part follows. The equipment on the highest roof uses the height left over after the
 * loop, so it has to be drawn last.
 */
import { piers } from '../../kit/facades.ts';
import { hedge, planter } from '../../kit/garden.ts';
import { CREAM, DARK, material, WOOD } from '../../kit/material.ts';
import type { FlatPoint, Model } from '../../kit/model.ts';
import { flatRoof } from '../../kit/roofs.ts';
import { airConditioner, stairHead, waterTank } from '../../kit/rooftop.ts';
import { bench, parasol, paving, streetLamp } from '../../kit/street.ts';
import { roundTree } from '../../kit/trees.ts';
import { cornice, door, onWalls, wallWindow } from '../../kit/walls.ts';

const BRICK = material('#b5523c', { pattern: 'brick', size: 0.4 });
const PANEL = material('#7c3528');
const FLOOR = 2.9;
/**
 * The offsets make all parts share the same back corner at x -6.6 and z -6.7, for example -1.9 -
 * 4.7 = -6.6. Each step is therefore 2.6 wide and lies just on the sides towards x and z. A new
 * size needs a new offset.
 */
const PARTS: readonly { size: FlatPoint; floors: number; x: number; z: number }[] = [
  { size: [12, 11.4], floors: 4, x: -0.6, z: -1 },
  { size: [9.4, 8.8], floors: 3, x: -1.9, z: -2.3 },
  { size: [6.8, 6.2], floors: 3, x: -3.2, z: -3.6 },
];

/** Ten floors of brick that step back twice, with a garden on each step. */
export default function office(model: Model): void {
  paving(model, [15.6, 15.6]);
  let y = 0.16;
  PARTS.forEach(({ size, floors, x, z }, index) => {
    model.at({ x, y, z }, () => drawPart(model, size, floors, index === 0));
    // The 0.6 leaves room for the cornice and the roof. The height goes from 0.16 to 12.36, 21.66
    // and 30.96, and it must grow before the garden is placed on top.
    y += floors * FLOOR + 0.6;
    const next = PARTS[index + 1];
    if (next) model.at({ x, y, z }, () => drawGarden(model, size));
  });
  // Repeats the x and z of the last entry, so the two have to change together.
  model.at({ x: -3.2, y, z: -3.6 }, () => {
    stairHead(model, BRICK, { x: -1.4, z: -1.2 });
    waterTank(model, { x: 1.5, z: 0.9, scale: 0.9 });
    airConditioner(model, { x: 1.4, z: -1.7 });
  });
  planter(model, { x: 6.6, z: 6.6, scale: 0.9 });
  streetLamp(model, { x: 6.9, z: 2 });
  bench(model, { x: -4, y: 0.16, z: 6.2 });
}

function drawPart(model: Model, size: FlatPoint, floors: number, isFoot: boolean): void {
  const height = floors * FLOOR;
  model.box([size[0], height, size[1]], BRICK);
  onWalls(model, size, (length, side) => {
    const y = isFoot ? FLOOR : 0;
    // The lowest part leaves its first floor to `drawEntrance`, so its piers start at 2.9 and
    // cover one row fewer. A wall of 12 gets round(6.3) = 6 columns.
    const rows = { columns: Math.round(length / 1.9), rows: floors - (isFoot ? 1 : 0), floor: FLOOR, y };
    piers(model, length, rows, { pier: BRICK, panel: PANEL, lit: 0.65, rise: 0 });
    if (isFoot) drawEntrance(model, length, side);
  });
  const roof = cornice(model, size, height, CREAM, 0.7);
  flatRoof(model, [size[0] + 0.5, size[1] + 0.5], roof - 0.1, CREAM, { height: 0.35, floor: WOOD });
}

function drawEntrance(model: Model, length: number, side: number): void {
  model.box([length, FLOOR, 0.3], CREAM);
  for (const x of [-4.2, -1.4, 1.4, 4.2]) {
    // The openings sit at z 0.15, the front of the cream slab, which is 0.3 deep and centred on
    // the wall. Even sides get a door.
    if (x === 1.4 && side % 2 === 0) door(model, [1.8, 2.3], DARK, { x, z: 0.15 }, CREAM);
    else wallWindow(model, [2, 1.7], { x, y: 0.6, z: 0.15 }, { lit: 1, frame: DARK });
  }
  model.light(7, { y: 2, z: 2 }, '#ffb45c', 1.1);
}

/** Only the two strips along the streets are visible. The next part stands on the rest. */
function drawGarden(model: Model, [width, depth]: FlatPoint): void {
  const [x, z] = [width / 2, depth / 2];
  hedge(model, [-x + 0.4, z - 0.2], [x - 0.4, z - 0.2], 0.7, 0.6);
  // This hedge stops 0.8 before the front edge, because the first one already fills the corner.
  hedge(model, [x - 0.2, -z + 0.4], [x - 0.2, z - 0.8], 0.7, 0.6);
  // The tree is 1.3 from both edges, the middle of a strip that is 2.6 wide.
  roundTree(model, { x: x - 1.3, z: z - 1.3, scale: 0.42 });
  parasol(model, '#f2b632', { x: -x + 3, z: z - 1.4, scale: 0.72 });
  parasol(model, '#3f8f86', { x: x - 1.4, z: -z + 2.6, scale: 0.72 });
  model.light(5, { x: x - 1.4, y: 1.6, z: z - 1.6 }, '#ffb95e', 0.9);
}
