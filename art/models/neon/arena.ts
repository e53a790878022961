/*
 * Builds a round arena about the origin: stands, outer wall and stage, then the same entrance
 * twice, a quarter turn apart. The constants tie the parts together. The rows fill the band from
 * INNER to INNER + ROWS * STEP, and OUTER, 33.55, follows from them, so changing ROWS or STEP
 * moves the wall and doors too. HEIGHT is set separately and has to stay above the top row, which
 * lies at about 15.1.
 */
import { ringOf } from '../../kit/glass.ts';
import { cycle } from '../../kit/lists.ts';
import { BLACK, DARK, material, STEEL, shaded } from '../../kit/material.ts';
import type { Model, Point } from '../../kit/model.ts';
import { towardsTheViewer } from '../../kit/neon.ts';
import { door, wallLamp } from '../../kit/walls.ts';
import { gas, NIGHT_WALL, plaza } from './night.ts';

const AROUND = 96;
const INNER = 17;
const ROWS = 13;
const STEP = 1.15;
const OUTER = INNER + ROWS * STEP + 1.6;
const HEIGHT = 17;
const CROWD = ['#ff8ad8', '#8ae8ff', '#ffe08a', '#b89aff', '#ffffff'].map((color) => gas(color, 1.3));
const SHADOWS = ['#3a3560', '#4a3f78', '#2f3a6a'].map((color) =>
  material(color, { glow: color, strength: 0.5 }),
);

/** An open-air arena with a stage, and an audience with lights in their hands. */
export default function arena(model: Model): void {
  plaza(model, 79, '#a05fff', [
    [34, -24],
    [-24, 34],
    [34.5, 34.5],
  ]);
  drawStands(model);
  drawFacade(model);
  drawStage(model);
  for (const turn of [0, Math.PI / 2])
    model.at({ turn }, () => {
      // The block's front face is at OUTER + 2.1, half its depth of 3 beyond its centre, which is
      // why doors and lamps use that z.
      model.box([12, 7, 3], NIGHT_WALL, { z: OUTER + 0.6 });
      for (const x of [-3.6, 0, 3.6])
        door(model, [2.4, 4], gas('#ffb04a', 0.6), { x, y: 0.3, z: OUTER + 2.1 }, DARK);
      for (const x of [-1.8, 1.8]) wallLamp(model, { x, y: 3.4, z: OUTER + 2.1 });
      model.box([12.6, 0.6, 4], gas('#ff3cc8'), { y: 7, z: OUTER + 0.8 });
    });
}

/** Rows of people. One in four holds up a light. */
function drawStands(model: Model): void {
  const steps = material('#34365c', { glow: '#4a3f9f', strength: 0.25 });
  // The floor disc reaches 0.4 under the first row, so no gap opens between them.
  model.cylinder(INNER + 0.4, 0.4, BLACK, { y: 0.3 }, 48);
  for (let row = 0; row < ROWS; row++) {
    // A row rises by 0.98 of STEP, about 1.127, while its riser is a full STEP tall. The riser's
    // foot therefore dips slightly below the tread in front and closes the joint.
    const [reach, y] = [INNER + row * STEP, 1.6 + row * STEP * 0.98];
    const rings = [
      ringOf(AROUND, reach, y - STEP),
      ringOf(AROUND, reach, y),
      ringOf(AROUND, reach + STEP, y),
    ];
    model.skin(rings, steps);
    // The seat count follows the radius, 78 in the first row and 142 in the last, so people sit
    // about equally close in each row.
    const seats = Math.round(reach * 4.6);
    for (const [seat, [x, , z]] of ringOf(seats, reach + 0.55, 0, { turn: row * 0.4 }).entries()) {
      // Leaves gaps in the crowd by skipping seats within 0.06 of a whole twelfth of the circle.
      // Of 78 seats, seat 13 gives exactly 2, so the floors are 2 and 1 and it is skipped; seat 7
      // gives 1.08, both floors are 1 and it stays.
      if (Math.floor((seat / seats) * 12 + 0.06) !== Math.floor((seat / seats) * 12 - 0.06)) continue;
      const isLit = model.random() < 0.24;
      model.ball(
        isLit ? 0.34 : 0.42,
        isLit ? model.pick(CROWD) : model.pick(SHADOWS),
        { x, y: y + (isLit ? 0.9 : 0.4), z },
        0,
      );
    }
  }
}

function drawFacade(model: Model): void {
  const top = OUTER + 2.4;
  const ribs = 72;
  model.skin([ringOf(AROUND, OUTER - 1, 0.2), ringOf(AROUND, top, HEIGHT)], NIGHT_WALL);
  model.skin(
    [ringOf(AROUND, top, HEIGHT), ringOf(AROUND, INNER + ROWS * STEP, HEIGHT - 0.6)],
    shaded(NIGHT_WALL, 1.3),
  );
  // Maps a rib number and a height share, 0 at the ground and 1 at the top, to a point 0.2 outside
  // the sloping wall. Both widen by 3.4 over the height, so the bars stay parallel to it.
  const wallAt = (rib: number, part: number): Point => {
    const [reach, angle] = [OUTER - 0.8 + part * 3.4, (rib / ribs) * 2 * Math.PI];
    return [reach * Math.sin(angle), 0.3 + part * (HEIGHT - 0.3), reach * Math.cos(angle)];
  };
  for (let rib = 0; rib < ribs; rib++) {
    // Each rib adds 10 degrees, so the 72 ribs run through the colour wheel twice and the hues
    // meet without a seam.
    const hue = Math.round((rib / ribs) * 720) % 360;
    const light = gas(`hsl(${hue}, 100%, 64%)`, 1.9);
    // The start swings between 0.04 and 0.36 in nearly six waves around the arena. With 0.56
    // added, the bars end at 0.92 at most, below the rim.
    const from = 0.2 + 0.16 * Math.sin(rib * 0.52);
    model.bar(wallAt(rib, from), wallAt(rib, from + 0.56), 0.34, light, 6);
  }
  for (const [reach, y, color] of [
    [top + 0.1, HEIGHT, '#3fe8ff'],
    [INNER + ROWS * STEP, HEIGHT - 0.3, '#ff3cc8'],
  ] as const)
    for (const [step, from] of ringOf(AROUND, reach, y).entries())
      model.bar(from, cycle(ringOf(AROUND, reach, y), step + 1), 0.36, gas(color), 6);
}

function drawStage(model: Model): void {
  towardsTheViewer(model, 0.6, () => {
    model.cylinder(7, 2, NIGHT_WALL, { z: -6 }, 36);
    model.ring(7, 0.34, gas('#ff3cc8'), { y: 2, z: -6, tilt: Math.PI / 2 });
    model.cylinder(6.4, 0.1, material('#7f5fff', { glow: '#8f5fff', strength: 0.9 }), { y: 2, z: -6 }, 36);
    // The runway overlaps the round stage from z -1 to 1. Its top is 0.1 lower, so the two
    // surfaces don't share a plane there.
    model.box([3.6, 1.9, 10], NIGHT_WALL, { z: 4 });
    for (const x of [-1.9, 1.9]) model.box([0.3, 0.3, 10], gas('#3fe8ff'), { x, y: 1.9, z: 4 });
    for (const [x, color] of [
      [-10, '#ff5fd0'],
      [10, '#5fd8ff'],
    ] as const) {
      model.box([0.6, 12, 0.6], STEEL, { x: x * 0.74, z: -10 });
      model.box([7, 6, 0.5], BLACK, { x: x * 0.74, y: 5.6, z: -9.6 });
      // Slightly deeper than the black box, the picture stands 0.05 in front of it and leaves a
      // border of 0.3. The two flattened balls then add a head and shoulders.
      model.box([6.4, 5.4, 0.6], gas(color, 1.2), { x: x * 0.74, y: 5.9, z: -9.6 });
      model.ball(1.4, gas('#ffe9d0', 1.5), { x: x * 0.74, y: 9, z: -9.2, scale: [1, 1.2, 0.2] }, 2);
      model.ball(2.1, gas('#ffffff', 1.3), { x: x * 0.74, y: 6.4, z: -9.2, scale: [1, 0.5, 0.2] }, 2);
    }
    model.box([16, 0.7, 0.7], STEEL, { y: 12.4, z: -9 });
    for (let lamp = 0; lamp < 8; lamp++)
      model.ball(
        0.55,
        gas(cycle(['#ffffff', '#ff8ad8', '#8ae8ff'], lamp), 3),
        { x: (lamp - 3.5) * 2.1, y: 12, z: -8.6 },
        1,
      );
    drawSinger(model);
    for (const [x, color] of [
      [-9, '#ff5fd0'],
      [0, '#ffe0c0'],
      [9, '#5fd8ff'],
    ] as const)
      model.light(26, { x, y: 11, z: 2 }, color, 2.2);
  });
}

function drawSinger(model: Model): void {
  const gold = material('#ffd23c', { gloss: 0.8, glow: '#ffc23c', strength: 1.3 });
  model.at({ y: 2, z: 2, scale: 1.25 }, () => {
    for (const x of [-0.5, 0.5]) model.bar([x, 0, 0], [x * 0.6, 1.8, 0], 0.3, gold, 8);
    model.cushion([1.5, 2, 1], gold, { y: 1.7 }, 0.4);
    model.ball(0.72, material('#f3c8a2', { glow: '#ffb88a', strength: 0.5 }), { y: 4.4 }, 2);
    // One arm is raised above the head, the other bends forward to just below the face.
    model.bar([0.7, 3.2, 0], [1.9, 5, 0.2], 0.25, gold, 6);
    model.bar([-0.7, 3.2, 0], [-0.5, 3.9, 0.9], 0.25, gold, 6);
  });
}
