/*
 * Builds the log flume's scenery around a course that is defined elsewhere and looked up by name.
 * The channel, its supports and the splash take their positions from that course, as a share of
 * its length and a distance to one side, so they follow it when it changes. The pond, mill, trees
 * and lamps have fixed coordinates and don't. The logs themselves are not drawn here.
 */
import { litPaint, rideGround, ticketBooth } from '../../kit/funfair.ts';
import { BARK, material, shaded, WHITE } from '../../kit/material.ts';
import type { Model, Placement, Point } from '../../kit/model.ts';
import { gableRoof } from '../../kit/roofs.ts';
import { streetLamp } from '../../kit/street.ts';
import { bush, pine } from '../../kit/trees.ts';
import { besideCourse, courseBand } from './course.ts';

const GRASS = material('#5aa83c', { pattern: 'lawn', size: 2.4 });
const TIMBER = litPaint('#a0622f', 0.35);
const WATER = material('#35b4e0', { pattern: 'water', gloss: 0.5, glow: '#2a9cff', strength: 1 });
const FOAM = material('#f4fbff', { glow: '#9adcff', strength: 1.4 });
const [BASE, HALF] = [-0.4, 2.9];
/** Start of the steep drop, and end of the splash, as shares of the course. */
const [DIVE, SPLASH] = [0.69, 0.845];

/**
 * A wooden channel with a drop towards the viewer. Nothing stands in front of it, as the game draws the logs over it.
 */
export default function logFlume(model: Model): void {
  model.lot = 28;
  rideGround(model, [62.8, 46.8], GRASS, 10);
  drawTrestle(model);
  // Alternating light and dark steps make single boards visible along the channel.
  const plank = (step: number) => shaded(TIMBER, step % 2 ? 1.12 : 0.9);
  courseBand(model, 'logflume', [-HALF, HALF], BASE, () => WATER);
  for (const side of [-HALF, HALF]) {
    // Equal side values give a wall without thickness, from 2 below the course to 0.3 above it.
    // The flat band that follows, 0.56 wide, covers its upper edge.
    courseBand(model, 'logflume', [side, side], [BASE - 1.6, BASE + 0.7], plank);
    courseBand(model, 'logflume', [side - 0.28, side + 0.28], BASE + 0.7, plank);
  }
  drawSplash(model);
  drawPond(model);
  drawMill(model, { x: 1, y: 0.4, z: 1 });
  for (const [x, z, scale] of [
    [-28.6, -20.6, 1.3],
    [27.6, -20.6, 1.4],
    [13, -7, 1],
    [18, -2, 0.8],
    [-13, -8, 0.9],
  ] as const)
    pine(model, { x, z, scale });
  for (const [x, z] of [
    [15, 7],
    [-12, 7],
  ] as const)
    bush(model, { x, y: 0.4, z, scale: 1.3 });
  ticketBooth(model, '#a0622f', { x: 28, z: 20.6, scale: 0.9 });
  for (const [x, z] of [
    [10, 10],
    [-9, 10],
    [29.6, 4],
  ] as const)
    streetLamp(model, { x, z, scale: 1.4 }, 3);
  for (const [x, y, z] of [
    [-15, 14, 0],
    [-14, 5, 8],
    [-12, 24, -8],
  ] as const)
    model.light(15, { x, y, z }, '#7fd0ff', 1.1);
}

/** Crossed beams below the higher parts. */
function drawTrestle(model: Model): void {
  const bents = 72;
  for (let bent = 0; bent < bents; bent++) {
    const share = bent / bents;
    const [left, right] = [-HALF, HALF].map((side) => besideCourse('logflume', share, side, BASE - 1));
    // The next pair of posts is needed for the beams along the channel. For the last bent its
    // share comes to about 1, the end of the course.
    const [nextLeft, nextRight] = [-HALF, HALF].map((side) =>
      besideCourse('logflume', share + 1 / bents, side, BASE - 1),
    );
    if (!left || !right || !nextLeft || !nextRight) continue;
    // Posts start at the ground, so their length is the height of the channel's underside. The
    // minimum of 0.3 avoids zero or negative lengths where the channel runs low.
    for (const [x, y, z] of [left, right]) model.cylinder(0.3, Math.max(0.3, y), BARK, { x, z }, 6);
    // Low bents keep their posts but get no beams.
    if (left[1] < 4) continue;
    model.bar([left[0], 0.4, left[2]], right, 0.17, TIMBER, 5);
    for (const [from, to] of [
      [left, nextLeft],
      [right, nextRight],
    ] as const) {
      // Between posts of heights 10 and 12, this diagonal climbs from 1 to 10.8, and the two rails
      // below it run at 35% and 70% of each height.
      model.bar([from[0], from[1] * 0.1, from[2]], [to[0], to[1] * 0.9, to[2]], 0.17, TIMBER, 5);
      for (const part of [0.35, 0.7])
        model.bar([from[0], from[1] * part, from[2]], [to[0], to[1] * part, to[2]], 0.17, TIMBER, 5);
    }
  }
}

function drawSplash(model: Model): void {
  for (let streak = 0; streak < 46; streak++) {
    // Subtracting 0.03 leaves room for the streak's own length of 0.02: the latest one starts at
    // 0.815 and ends at 0.835, before SPLASH. Sideways it stays within 2.3, inside the walls at
    // 2.9.
    const share = DIVE + (SPLASH - DIVE - 0.03) * model.random();
    const side = (model.random() - 0.5) * 4.6;
    const [from, to] = [share, share + 0.02].map((part) =>
      besideCourse('logflume', part, side, BASE + 0.12),
    ) as [Point, Point];
    model.bar(from, to, 0.2, FOAM, 5);
  }
  for (let drop = 0; drop < 80; drop++) {
    const side = drop % 2 ? 1 : -1;
    const part = model.random();
    // The course's height is ignored, as the drops' height below is measured from the ground. They
    // fly 2.6 to 6.2 to either side, around the end of the splash.
    const [x, , z] = besideCourse(
      'logflume',
      SPLASH - 0.03 + 0.07 * model.random(),
      side * (2.6 + 3.6 * part),
    );
    // The spray forms an arc: up to about 5.5 high beside the channel, up to 7 where part is near
    // 0.36, and below 2.8 at the far edge. The random factor only lowers it.
    const height = 2 + 5 * Math.sin(Math.PI * (0.25 + 0.7 * part)) * (0.6 + 0.4 * model.random());
    model.ball(0.45 + 0.5 * model.random(), FOAM, { x, y: height, z }, 1);
  }
}

function drawPond(model: Model): void {
  model.cylinder(
    8.4,
    0.4,
    material('#c9a878', { pattern: 'rough' }),
    { x: -22.4, y: 0.1, z: 9, scale: [0.95, 1, 1.1] },
    28,
  );
  model.cylinder(7.6, 0.2, WATER, { x: -22.4, y: 0.45, z: 9, scale: [0.95, 1, 1.1] }, 28);
}

function drawMill(model: Model, place: Placement): void {
  const wall = material('#b5743c', { pattern: 'plank', size: 0.9 });
  const pane = material('#ffdf9a', { glow: '#ffae4a', strength: 2 });
  model.at({ scale: 1.15, ...place }, () => {
    model.box([11, 5, 7.6], wall);
    gableRoof(
      model,
      [11, 7.6],
      3.6,
      material('#c8452f', { pattern: 'tile', size: 0.9, glow: '#ff5a3a', strength: 0.3 }),
      wall,
      { y: 5 },
      { over: 0.9 },
    );
    for (const x of [-3.4, 3.4]) {
      model.box([2.3, 2.2, 0.2], WHITE, { x, y: 1.6, z: 3.8 });
      // The pane is smaller than the white box but deeper, which leaves a frame of 0.2 around it.
      model.box([1.9, 1.8, 0.3], pane, { x, y: 1.8, z: 3.8 });
    }
    model.box([2.4, 3.4, 0.3], shaded(wall, 0.6), { z: 3.8 });
    model.at({ x: 6.4, y: 3 }, () => {
      // The quarter turn sets the wheel against the side wall. With the wall at 5.5 and the axle
      // at 6.4, the paddles' inner edge at 5.55 barely clears it, so wider paddles need a larger
      // x.
      model.at({ turn: Math.PI / 2 }, () => {
        for (const z of [-0.6, 0.6]) model.ring(3, 0.28, TIMBER, { z });
        for (let blade = 0; blade < 10; blade++)
          model.at({ roll: (blade / 10) * 2 * Math.PI }, () => {
            model.box([0.25, 3, 0.3], TIMBER);
            model.box([0.4, 0.9, 1.7], TIMBER, { y: 2.5 });
          });
      });
    });
  });
}
