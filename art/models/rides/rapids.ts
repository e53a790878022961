/*
 * Draws a river landscape in layers: ground, bank, water, then foam, stones, a mountain with a
 * waterfall, and the planting. Everything along the river is placed through the 'rapids' course,
 * by a share of its length and a distance from its middle line, so it follows the course when that
 * changes. The mountain, trees, pier and lamps have fixed coordinates and do not. Random numbers
 * vary the foam and stones within set limits.
 */
import { litPaint, rideGround, ticketBooth } from '../../kit/funfair.ts';
import { flowerBed } from '../../kit/garden.ts';
import { cycle } from '../../kit/lists.ts';
import { material, shaded, WOOD } from '../../kit/material.ts';
import type { Model, Placement, Point } from '../../kit/model.ts';
import { streetLamp } from '../../kit/street.ts';
import { bush, pine, roundTree } from '../../kit/trees.ts';
import { tube } from '../../kit/tube.ts';
import { besideCourse, courseBand } from './course.ts';

const ROCK = material('#a89a8a', { pattern: 'rough' });
const GRASS = material('#5aa83c', { pattern: 'lawn', size: 2.4 });
const BANK = material('#c9a878', { pattern: 'rough' });
const WATER = material('#2fb0d8', { pattern: 'water', gloss: 0.5, glow: '#1fb4e8', strength: 0.85 });
const FOAM = material('#f4fbff', { glow: '#a8ecff', strength: 1.1 });

/** A river that winds down from a mountain. Nothing high stands in front of it, as the game draws the rafts over it. */
export default function riverRapids(model: Model): void {
  rideGround(model, [62.8, 62.8], GRASS, 14);
  courseBand(model, 'rapids', [-6.6, 6.6], 0, () => BANK);
  // The water is narrower than the bank, which leaves 1.4 of bank on each side, and lies 0.08
  // higher so that the two surfaces do not coincide.
  courseBand(model, 'rapids', [-5.2, 5.2], 0.08, () => WATER);
  drawRipples(model);
  drawBoulders(model);
  drawMountain(model, { x: -15, z: -15 });
  for (const [x, z, scale] of [
    [-28, 0, 1.1],
    [-27.4, -27.4, 1.5],
    [27.6, -27, 1.2],
    [-5, -28, 1.2],
  ] as const)
    pine(model, { x, z, scale });
  roundTree(model, { x: 29, z: -14, scale: 0.9 });
  for (const [x, z] of [
    [8, 12],
    [12, 16],
    [-10, 14],
    [9, -6],
  ] as const)
    bush(model, { x, y: 0.4, z, scale: 1.3 });
  flowerBed(model, [7, 3], { x: 1, y: 0.4, z: 12 }, 26);
  drawPier(model);
  ticketBooth(model, '#1f9ccc', { x: 28.4, z: 28.4 });
  for (const [x, z] of [
    [-29, 24],
    [29.4, 2],
    [-8, 12],
    [8, -3],
  ] as const)
    streetLamp(model, { x, z, scale: 1.5 }, 3.6);
}

function drawRipples(model: Model): void {
  for (let ripple = 0; ripple < 110; ripple++) {
    const share = ripple / 110;
    // Keeps ripples within 4 of the middle, inside the water's 5.2, and their height of 0.16 puts
    // them above the surface.
    const side = (model.random() - 0.5) * 8;
    const from = besideCourse('rapids', share, side, 0.16);
    // The end lies 0.008 to 0.016 of the course further on. The last ripple starts at 109/110 and
    // can end at about 1.007, so it relies on `besideCourse` taking a share just over 1.
    const to = besideCourse('rapids', share + 0.008 + 0.008 * model.random(), side * 0.96, 0.16);
    model.bar(from, to, 0.2, FOAM, 5);
  }
}

function drawBoulders(model: Model): void {
  for (let stone = 0; stone < 64; stone++) {
    // The random part is at most half a slot, so stones stay in order and cannot pile up in one
    // place. They alternate sides, 5.6 to 6.6 from the middle, along the strip of bank.
    const share = (stone + 0.5 * model.random()) / 64;
    const [x, y, z] = besideCourse('rapids', share, (stone % 2 ? 1 : -1) * (5.6 + model.random()));
    const size = 0.9 + 0.7 * model.random();
    model.ball(
      size,
      shaded(ROCK, 0.75 + 0.5 * model.random()),
      { x, y, z, turn: stone, scale: [1.2, 0.8, 1] },
      0,
    );
  }
}

function drawMountain(model: Model, place: Placement): void {
  const boulder = (x: number, y: number, z: number, size: number) => {
    const tone = shaded(ROCK, 0.78 + 0.42 * model.random());
    model.ball(
      size,
      tone,
      { x, y, z, turn: model.random() * 6, tilt: model.random(), scale: [1.1, 0.95, 1] },
      0,
    );
  };
  model.at(place, () => {
    for (const [level, radius, count] of [
      [2, 11, 20],
      [7, 8.4, 15],
      [12, 5.6, 10],
      [16.5, 2.6, 5],
    ] as const) {
      // Each core is 6 high and the tiers are at most 5 apart, so neighbouring cores overlap by at
      // least 1 and leave no gap behind the boulders. The first spans 0 to 6 and the second 5 to
      // 11.
      model.cylinder([radius + 1, radius - 1.6], 6, shaded(ROCK, 0.8), { y: level - 2 }, 9);
      for (let stone = 0; stone < count; stone++) {
        // Adding the level turns each tier by a different amount, so the boulders do not line up
        // in columns.
        const angle = (stone / count) * 2 * Math.PI + level;
        boulder(
          radius * Math.sin(angle),
          level + model.random(),
          radius * Math.cos(angle),
          2.4 + 1.2 * model.random(),
        );
      }
    }
    model.at({ turn: Math.PI / 4 }, () => drawFall(model));
    for (const [x, y, z, scale] of [
      [-5.6, 12, 4, 0.7],
      [5, 12.4, -5.4, 0.7],
      [9, 8, -3, 0.6],
    ] as const)
      pine(model, { x, y, z, scale });
    model.light(15, { x: 9, y: 13, z: 9 }, '#6fdcff', 1.4);
    model.light(15, { x: 13, y: 5, z: 13 }, '#6fdcff', 1.2);
  });
}

function drawFall(model: Model): void {
  // The path alternates steep drops with short ledges, such as 18.4 to 13 and then 13 to 12, to
  // match a stepped mountainside.
  const steps: Point[] = [
    [0, 19, 3],
    [0, 18.4, 5.4],
    [0, 13, 7.6],
    [0, 12, 9.6],
    [0, 7, 11.6],
    [0, 6, 13.4],
    [0, 1, 15.6],
  ];
  for (let strand = 0; strand < 17; strand++) {
    const side = (strand - 8) * 0.4;
    // Steps of 3 through five paints reach all of them before repeating, in the order 0, 3, 1, 4,
    // 2.
    const paint = cycle([WATER, litPaint('#8fdcf4', 1.1), WATER, FOAM, litPaint('#5cc4e8', 1)], strand * 3);
    // Fans the strands out downwards, from 3.2 to about 4.5 on each side. At the foot they are
    // still under 0.6 apart and 0.72 thick, so the sheet stays closed.
    const way = steps.map(([, y, z], index): Point => [side * (1 + index * 0.07), y, z]);
    tube(model, way, 0.36, paint);
  }
  // Foam spans 4.5 to each side, the width of the fall at its foot, and hides where the strands
  // end.
  for (let drop = 0; drop < 16; drop++)
    model.ball(
      0.8 + 0.8 * model.random(),
      FOAM,
      { x: (drop - 7.5) * 0.6, y: 0.9 + model.random(), z: 15.6 + 1.6 * model.random() },
      1,
    );
}

function drawPier(model: Model): void {
  model.box([15, 0.9, 3.4], material('#b8814e', { pattern: 'plank', size: 0.8 }), {
    x: 12,
    y: 0.3,
    z: 31 - 1.9,
  });
  for (const x of [5, 8.5, 12, 15.5, 19]) model.cylinder(0.3, 2.2, WOOD, { x, y: 0.3, z: 30.4 }, 7);
  model.bar([5, 2.2, 30.4], [19, 2.2, 30.4], 0.16, WOOD, 6);
}
