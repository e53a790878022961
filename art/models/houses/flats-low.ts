/*
 * Sets two wings of three floors at a right angle and fills the corner between them with a garden.
 * drawWing serves both: it compares width and depth to decide how roof, dormers and chimney are
 * turned, and leaves windows and balconies to drawWall. The wings stand in frames of their own,
 * while drawGarden uses ground coordinates and adds the entrance door to the long wing.
 */
import { flowerBed, hedge } from '../../kit/garden.ts';
import { material, WHITE, WOOD } from '../../kit/material.ts';
import type { FlatPoint, Model } from '../../kit/model.ts';
import { chimney, dormer, hipRoof } from '../../kit/roofs.ts';
import { bench, parasol, paving, streetLamp } from '../../kit/street.ts';
import { bush, roundTree } from '../../kit/trees.ts';
import { balcony, door, onWalls, wallLamp, wallWindow } from '../../kit/walls.ts';

const WALL = material('#f4c97c');
const PLINTH = material('#b8755a', { pattern: 'brick', size: 0.36 });
const TILES = material('#3f8f86', { pattern: 'tile', size: 0.45 });
const PANEL = material('#e2694a');
const FLOORS = 3;
const FLOOR = 2.8;
/**
 * The extra 0.4 is the height at which drawWall starts its lowest floor. With three floors of 2.8
 * the walls end at 8.8.
 */
const HEIGHT = FLOORS * FLOOR + 0.4;

/** Two wings around a shared garden. */
export default function gardenFlats(model: Model): void {
  paving(model, [15.7, 15.7], material('#d9cbb0', { pattern: 'slab', size: 0.9 }));
  model.at({ x: 0.2, y: 0.1, z: -4.4 }, () => drawWing(model, [14.4, 5.8]));
  // This wing begins at z = -2.3, while the long one ends at -1.5. The overlap of 0.8 joins them
  // without a gap in the corner.
  model.at({ x: -4.1, y: 0.1, z: 2.4 }, () => drawWing(model, [5.8, 9.4]));
  drawGarden(model);
}

function drawWing(model: Model, size: FlatPoint): void {
  const [width, depth] = size;
  model.box([width + 0.2, 0.9, depth + 0.2], PLINTH);
  model.box([width, HEIGHT, depth], WALL);
  onWalls(model, size, (length, side) => drawWall(model, length, side));
  const isLong = width > depth;
  const roof = { y: HEIGHT, turn: isLong ? 0 : Math.PI / 2 };
  // The roof gets its longer side first. The wing of 5.8 by 9.4 therefore passes 9.4 by 5.8 and is
  // turned by 90 degrees to fit its walls again.
  hipRoof(model, isLong ? size : [depth, width], 3.2, TILES, roof, { over: 0.5 });
  model.at({ y: HEIGHT + 0.5 }, () => {
    // Dormers are placed only on the slope towards the garden: in front of the long wing, and to
    // the right of the other one.
    if (isLong) for (const x of [0, 4]) dormer(model, [1.7, 1.5], TILES, WALL, { x, z: 2.3 }, { lit: 0.9 });
    else
      for (const z of [0.4, 3])
        dormer(model, [1.7, 1.5], TILES, WALL, { x: 2.3, z, turn: Math.PI / 2 }, { lit: 0.9 });
  });
  chimney(model, 2.6, PLINTH, { x: isLong ? 5 : -1, y: HEIGHT + 1.4, z: isLong ? -1 : -0.6, scale: 0.8 });
}

/** Walls towards the garden have balconies in every second column. */
function drawWall(model: Model, length: number, side: number): void {
  // Rounding picks the number of columns, and the real spacing then follows from the length. A
  // wall of 14.4 gets 7 columns about 2.06 apart, one of 9.4 gets 4 at 2.35, and one of 5.8 gets
  // 3.
  const columns = Math.round(length / 2.1);
  for (let floor = 0; floor < FLOORS; floor++) {
    for (let column = 0; column < columns; column++) {
      const place = { x: ((column + 0.5) / columns - 0.5) * length, y: 0.4 + floor * FLOOR };
      // Walls 0 and 1 face the garden. The ground floor stays without balconies, and a wall with 7
      // columns gets them in columns 1, 3 and 5.
      const hasBalcony = side < 2 && floor > 0 && column % 2 === 1;
      const style = {
        lit: 0.75,
        shutters: hasBalcony ? undefined : TILES,
        flowers: floor === 1 && !hasBalcony,
      };
      // Despite their names, these are the width and height of the window. The tall one starts
      // 0.15 above the floor so that it works as a balcony door, and both kinds end at almost the
      // same height, 2.05 and 2.1.
      const [glass, sill] = hasBalcony ? ([1.2, 1.9] as const) : ([0.95, 1.35] as const);
      wallWindow(model, [glass, sill], { ...place, y: place.y + (hasBalcony ? 0.15 : 0.75) }, style);
      if (hasBalcony) balcony(model, 2, place, { floor: WHITE, panel: PANEL, depth: 1.1 });
    }
  }
}

function drawGarden(model: Model): void {
  model.box([8.2, 0.1, 8.2], material('#62b03e', { pattern: 'lawn', size: 1.1 }), {
    x: 3.4,
    y: 0.16,
    z: 3.4,
  });
  model.box([1.2, 0.06, 8.4], material('#e6d8bc', { pattern: 'slab', size: 0.6 }), {
    x: 1.6,
    y: 0.24,
    z: 3.3,
  });
  // Here z = -1.5 is the front face of the long wing, since -4.4 + 2.9 = -1.5. Moving that wing
  // means moving this door as well.
  model.at({ x: 1.6, y: 0.1, z: -1.5 }, () => {
    door(model, [1.3, 2.2], material('#2f5f58'), {});
    wallLamp(model, { x: 1.1, y: 1.8 });
  });
  roundTree(model, { x: 5.2, z: 1.6, scale: 0.72 });
  parasol(model, '#e2694a', { x: 4.4, y: 0.2, z: 5.1, scale: 0.85 });
  flowerBed(model, [1, 3.4], { x: 0, y: 0.2, z: 4.4 }, 18);
  bench(model, { x: 3.1, y: 0.2, z: 0.3 });
  bush(model, { x: 6.8, y: 0.2, z: 5.6, scale: 0.5 });
  hedge(model, [2.6, 7.3], [7.3, 7.3], 0.7, 0.6);
  hedge(model, [7.3, 7], [7.3, -0.6], 0.7, 0.6);
  // The beam lies on the two posts, which are 2.6 high, and spans the end of the garden path at x
  // = 1.6.
  model.box([2.8, 0.08, 0.5], WOOD, { x: 1.6, y: 2.6, z: 7.2 });
  for (const x of [0.4, 2.8]) model.box([0.22, 2.6, 0.3], WOOD, { x, z: 7.2 });
  streetLamp(model, { x: -0.2, z: 7.2 });
}
