/*
 * Builds the gym: a dark hall with an orange roof, a striped running track in front, and exercise
 * bars beside it. onWalls() calls drawWall() for the walls, which gives sides 0 and 1 tall glazing
 * with runners before it and the others plain windows. The roof pieces take their height from
 * HEIGHT, so they follow the hall when it changes. The figures and the dumbbell are built round a
 * local origin and set down by their placement.
 */
import { curtainWall } from '../../kit/facades.ts';
import { planter } from '../../kit/garden.ts';
import { BLACK, DARK, material, STEEL, WHITE } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { flatRoof } from '../../kit/roofs.ts';
import { airConditioner } from '../../kit/rooftop.ts';
import { bench, paving, streetLamp } from '../../kit/street.ts';
import { roundTree } from '../../kit/trees.ts';
import { door, onWalls, WARM_LIGHT, wallWindow } from '../../kit/walls.ts';

const [WIDTH, DEPTH, HEIGHT] = [11.6, 9.8, 7.4];
const ORANGE = material('#ff6f2c', { glow: '#ff7a30', strength: 0.5 });
const WALL = material('#4a4f5c', { pattern: 'siding', size: 0.5 });

/** A dumbbell on the roof, people on treadmills behind tall windows, and a running track. */
export default function gym(model: Model): void {
  paving(model, [15.6, 15.6]);
  model.box([15.2, 0.06, 3.4], material('#c9553a', { pattern: 'rough' }), { y: 0.16, z: 5.7 });
  // The track ends at 0.16 + 0.06 = 0.22 and these stripes at 0.24, so they show by 0.02. They
  // split its 3.4 depth into four lanes.
  for (const z of [4.7, 5.7, 6.7]) model.box([15.2, 0.04, 0.1], WHITE, { y: 0.2, z });
  model.at({ x: -1, y: 0.16, z: -1.8 }, () => {
    model.box([WIDTH, HEIGHT, DEPTH], WALL);
    onWalls(model, [WIDTH, DEPTH], (length, side) => drawWall(model, length, side));
    flatRoof(model, [WIDTH + 0.3, DEPTH + 0.3], HEIGHT, ORANGE, { height: 0.6, cap: DARK });
    drawDumbbell(model, { x: 0.2, y: HEIGHT + 0.2, z: 0.2, turn: 0.12 });
    airConditioner(model, { x: -4, y: HEIGHT + 0.1, z: -3.2 });
    airConditioner(model, { x: 4, y: HEIGHT + 0.1, z: 3 });
  });
  drawBars(model, { x: 6.2, y: 0.16, z: -2.4 });
  roundTree(model, { x: 6.4, z: -6.4, scale: 0.62 });
  planter(model, { x: 6.8, z: 2.6, scale: 0.7 });
  bench(model, { x: -5, y: 0.16, z: 4.1 });
  streetLamp(model, { x: 6.9, z: 4.2 });
}

function drawWall(model: Model, length: number, side: number): void {
  model.light(8, { y: 2.4, z: 2.4 }, '#ffae5c', 1.3);
  // Sides 2 and 3 stop here, after the light above, which all walls share.
  if (side > 1) {
    for (const y of [1.2, 4.4]) {
      for (const x of [-3, 0, 3]) wallWindow(model, [1.9, 1.5], { x, y }, { frame: ORANGE, lit: 0.8 });
    }
    return;
  }
  // The glass is 0.7 short of each corner, and the 0.8 wide orange posts below cover that and 0.1
  // of its edge. Two rows of 3.1 from 0.4 end at 6.6, under the 7.4 wall top.
  model.at({ y: 0.4 }, () =>
    curtainWall(
      model,
      length - 1.4,
      { columns: 5, rows: 2, floor: 3.1 },
      { frame: DARK, lit: 1, light: WARM_LIGHT, tint: '#6fa6c4' },
    ),
  );
  model.box([0.8, HEIGHT, 0.4], ORANGE, { x: -length / 2 + 0.4 });
  model.box([0.8, HEIGHT, 0.4], ORANGE, { x: length / 2 - 0.4 });
  // The upper row of glass starts at 0.4 + 3.1 = 3.5, so y 3.6 stands the runners on that floor.
  for (const x of [-2.6, 0.3, 3]) drawRunner(model, { x, y: 3.6, z: 0.16 });
  if (side === 0) {
    door(model, [2, 2.6], ORANGE, {}, DARK);
    model.box([3.4, 0.3, 1.8], ORANGE, { y: 3.05, z: 0.9 });
  }
}

function drawRunner(model: Model, place: Placement): void {
  model.at(place, () => {
    model.ball(0.26, BLACK, { x: 0.2, y: 2.05, scale: [1, 1, 0.3] }, 1);
    // Trunk and both legs start from one hip point, (0, 1), and the trunk leans towards +x, where
    // the post stands. Move that point in all three bars together.
    model.bar([0, 1, 0], [0.15, 1.75, 0], 0.2, BLACK, 6);
    model.bar([0, 1, 0], [0.5, 0.5, 0], 0.11, BLACK, 5);
    model.bar([0, 1, 0], [-0.5, 0.35, 0], 0.11, BLACK, 5);
    model.bar([0.1, 1.6, 0], [0.6, 1.35, 0], 0.08, BLACK, 5);
    model.box([1.6, 0.14, 0.1], BLACK, { y: 0.1 });
    model.box([0.1, 1.3, 0.1], BLACK, { x: 0.75, y: 0.1 });
  });
}

function drawDumbbell(model: Model, place: Placement): void {
  model.at(place, () => {
    for (const x of [-1.1, 1.1]) model.box([0.5, 1.6, 1.4], DARK, { x });
    // The roll lays the upright axis on its side, so y inside this frame runs along the bar. At
    // 2.5 the largest plate, radius 2.2, clears the base by 0.3.
    model.at({ y: 2.5, roll: Math.PI / 2 }, () => {
      model.cylinder(0.42, 8.6, STEEL, { y: -4.3 }, 18);
      for (const side of [-1, 1]) {
        // Without as const the rows would widen to arrays of mixed values, and radius and paint
        // would lose their separate types.
        for (const [away, radius, paint] of [
          [2.3, 2.2, ORANGE],
          [3.15, 1.8, DARK],
          [3.9, 1.3, ORANGE],
        ] as const)
          model.cylinder(radius, 0.72, paint, { y: side * away - 0.36 }, 32);
      }
    });
  });
}

function drawBars(model: Model, place: Placement): void {
  model.at(place, () => {
    for (const z of [-1.6, 0, 1.6]) model.cylinder(0.1, 2.8, ORANGE, { z }, 8);
    // The two bars share the middle post and hang at different heights, 2.7 and 2.0.
    model.bar([0, 2.7, -1.6], [0, 2.7, 0], 0.08, STEEL);
    model.bar([0, 2, 0], [0, 2, 1.6], 0.08, STEEL);
  });
}
