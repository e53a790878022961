/*
 * Builds a round tower whose width swings in and out, standing in a lit basin, with a whale in a
 * pool on its roof. radiusOf is the one source for the outline: the floors use it for their lower
 * and upper edges, and the roof for its size. drawBasin makes the ground storey up to height 5,
 * where the floors begin, so that number ties the two together.
 */
import { ringOf } from '../../kit/glass.ts';
import { BLACK, DARK, material, WHITE } from '../../kit/material.ts';
import type { FlatPoint, Model, Placement, Point } from '../../kit/model.ts';
import { towardsTheViewer } from '../../kit/neon.ts';
import { glazing, prism, roundPlan } from '../../kit/towers.ts';
import { tube } from '../../kit/tube.ts';
import { door } from '../../kit/walls.ts';
import { gas, NIGHT_WALL, plaza } from './night.ts';

const FLOORS = 14;
const FLOOR = 3.9;
const BLUE = '#3f8fff';
const AQUA = '#3fe8ff';
const SEA_LIGHT = ['#5fe8ff', '#5fa8ff', '#a8f0ff', '#ffc890', '#7f8fff'];
const SKIN = material('#2f7fe0', { gloss: 0.5, glow: '#2f8fff', strength: 0.75 });
const BELLY = material('#d8f0ff', { gloss: 0.4, glow: '#a8e0ff', strength: 0.7 });

/** A round, wavy tower with a whale on top. */
export default function neonWhaleTower(model: Model): void {
  plaza(model, 63, BLUE, [
    [-20, 27],
    [27, -20],
    [26.5, 26.5],
  ]);
  model.at({ x: -3, z: -3 }, () => {
    drawBasin(model);
    for (let floor = 0; floor < FLOORS; floor++) drawFloor(model, floor);
    model.at({ y: 5 + FLOORS * FLOOR }, () => {
      const top = radiusOf(FLOORS);
      prism(model, roundPlan([top + 1.6, top + 1.6], 40), 0, 0.8, NIGHT_WALL);
      model.cylinder(
        top + 0.8,
        0.3,
        material('#3fc8f4', { gloss: 0.7, glow: AQUA, strength: 1.1 }),
        { y: 0.7 },
        40,
      );
      model.ring(top + 1.6, 0.4, gas(AQUA), { y: 0.8, tilt: Math.PI / 2 });
      towardsTheViewer(model, 7.4, () => drawWhale(model, { scale: 1.25 }));
      model.light(20, { x: 9, y: 14, z: 9 }, '#a8e0ff', 1.6);
    });
  });
}

function radiusOf(floor: number): number {
  // One full wave over the tower's height: 16.8 at floor 0, 11.6 at floor 7 and 16.8 again at
  // floor 14, the roof.
  return 14.2 + 2.6 * Math.cos((floor / FLOORS) * 2 * Math.PI);
}

function drawFloor(model: Model, floor: number): void {
  const y = 5 + floor * FLOOR;
  // The glass leans from this floor's radius to the next one's, so the storeys join into a smooth
  // curve. Both outlines need the same 36 corners to match up.
  const [radius, above] = [radiusOf(floor), radiusOf(floor + 1)];
  const plan = roundPlan([radius, radius], 36);
  glazing(model, plan, y + 0.4, FLOOR - 0.4, {
    tint: '#2f6fb8',
    pane: 2.6,
    lit: 0.66,
    light: SEA_LIGHT,
    bars: DARK,
    upper: roundPlan([above, above], 36),
  });
  prism(model, roundPlan([radius + 0.5, radius + 0.5], 40), y, 0.4, BLACK);
  // Rings go on even floors and alternate: blue on 0, 4, 8 and 12, aqua on 2, 6 and 10.
  if (floor % 2 === 0)
    model.ring(radius + 0.5, 0.24, gas(floor % 4 ? AQUA : BLUE, 2), { y: y + 0.2, tilt: Math.PI / 2 });
}

function drawBasin(model: Model): void {
  model.cylinder(24, 0.9, NIGHT_WALL, { y: 0.2 }, 48);
  model.cylinder(
    23.2,
    0.2,
    material('#2fa8e0', { pattern: 'water', gloss: 0.7, glow: '#2fb8ff', strength: 0.9 }),
    { y: 1 },
    48,
  );
  model.ring(24, 0.3, gas(AQUA), { y: 1.1, tilt: Math.PI / 2 });
  model.cylinder(16.4, 4.8, BLACK, { y: 0.2 }, 40);
  // Forty lit panels stand around the drum, just outside its radius of 16.4. atan2(x, z) turns
  // each to face away from the centre. They are about 2.6 apart and 1.7 wide, so dark strips
  // remain between them.
  for (const [x, , z] of ringOf(40, 16.5, 0))
    model.box([1.7, 3, 0.3], gas('#ffb870', 1.4), { x, y: 1.6, z, turn: Math.atan2(x, z) });
  for (const turn of [0, Math.PI / 2])
    model.at({ turn }, () => {
      // The bridge runs from z = 15.9, inside the drum, to 24.9, past the basin's rim at 24, so
      // neither end leaves a gap.
      model.box([6, 0.4, 9], NIGHT_WALL, { y: 1, z: 20.4 });
      for (const x of [-3, 3]) model.box([0.3, 0.3, 9], gas('#ff3cc8'), { x, y: 1.4, z: 20.4 });
      door(model, [3, 3.6], gas('#ff3cc8', 0.7), { y: 1.2, z: 16.8 }, DARK);
    });
}

/** A whale that swims to the left and blows light. */
function drawWhale(model: Model, place: Placement): void {
  const fluke: FlatPoint[] = [
    [0, 0],
    [2.6, 3.8],
    [5.6, 4.6],
    [4.4, 1.6],
    [5.6, -1],
    [2.6, -1.4],
  ];
  model.at(place, () => {
    model.ball(5.4, SKIN, { x: -2.4, scale: [1.45, 0.92, 0.9] }, 4);
    // A little smaller than the body but lower and further forward, so it breaks through the skin
    // low on the front side.
    model.ball(5.2, BELLY, { x: -3, y: -1.1, z: 0.2, scale: [1.36, 0.72, 0.87] }, 4);
    const back: Point[] = [
      [3, 0.4, 0],
      [6.6, 1.6, 0],
      [9.4, 4.4, 0],
      [10.2, 6.4, 0],
    ];
    // Three tapering bars follow the four points of the tail. Each starts with the radius at which
    // the one before ends, 3.4 to 2.1 to 1.2 to 0.8, so the surface has no steps.
    for (const [index, radius] of [3.4, 2.1, 1.2].entries())
      model.bar(
        back[index] as Point,
        back[index + 1] as Point,
        [radius, [2.1, 1.2, 0.8][index] ?? 1],
        SKIN,
        18,
      );
    // One outline serves both halves of the tail fin, since multiplying x by -1 mirrors it.
    for (const side of [-1, 1])
      model.slab(
        fluke.map(([x, y]): FlatPoint => [x * side, y]),
        0.9,
        SKIN,
        { x: 10.2, y: 6 },
        0.3,
      );
    model.ball(2, SKIN, { x: -3, y: -2.4, z: 4.8, roll: 0.5, scale: [1.5, 0.35, 0.7] }, 2);
    model.ball(0.6, WHITE, { x: -7, y: 0.7, z: 3.5 }, 2);
    model.ball(0.42, BLACK, { x: -7.2, y: 0.7, z: 3.9 }, 2);
    for (const side of [-1, -0.4, 0.4, 1]) {
      // Each jet starts at 4.8, just inside the top of the body, rises to about 9.6 at step 3 and
      // drops to about 7.9 at step 4. side sets direction and reach: the outer jets end 3.6 from
      // the start, the inner ones 1.44.
      const spout = [0, 1, 2, 3, 4].map(
        (step): Point => [-3.4 + side * step * 0.9, 4.8 + 5 * Math.sin(step * 0.62), 0],
      );
      tube(model, spout, 0.3, gas('#a8f4ff', 1.8));
    }
  });
}
