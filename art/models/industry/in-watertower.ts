/*
 * Draws a water tower in a small park, with a pump house and a pond beside it. The legs are built
 * from the ground up in one group, and the tank is nested in that group at `HEIGHT`, so its own
 * numbers start at the tank's base. `HEIGHT` and `RADIUS` link these parts: the legs lean towards
 * the tank, and the walkway, railing and roof are offsets from its radius. The house and pond are
 * independent groups.
 */
import { fence, flowerBed } from '../../kit/garden.ts';
import { DARK, material, STEEL, shaded, WHITE } from '../../kit/material.ts';
import type { Model, Placement, Point } from '../../kit/model.ts';
import { hipRoof } from '../../kit/roofs.ts';
import { paving, streetLamp } from '../../kit/street.ts';
import { bush, roundTree } from '../../kit/trees.ts';
import { door, onWalls, wallWindow } from '../../kit/walls.ts';

const LAWN = material('#6fb646', { pattern: 'lawn', size: 1.4 });
const TIN = material('#e9f1f2', { gloss: 0.4, glow: '#bcd8ff', strength: 0.1 });
const BLUE = material('#2f9fd8', { gloss: 0.4, glow: '#3fb0f0', strength: 0.4 });
const ROOF = material('#d8543c', { pattern: 'seam', size: 0.8 });
/**
 * `FOOT` is the distance of a leg from the axis at the ground, and `RADIUS` is that of the tank's
 * wall.
 */
const [LEGS, RADIUS, FOOT, HEIGHT] = [6, 4.1, 5, 11];

/** A round tank on long legs, with a painted wave. */
export default function waterTower(model: Model): void {
  paving(model, [15.4, 15.4], LAWN);
  model.at({ x: -0.8, y: 0.16, z: -1.4 }, () => {
    drawLegs(model);
    model.at({ y: HEIGHT }, () => drawTank(model));
  });
  model.at({ x: 4.8, y: 0.16, z: 5 }, () => drawPumpHouse(model));
  drawPond(model, { x: -3.6, y: 0.16, z: 5.4 });
  fence(model, [-7.4, 7.4], [1.4, 7.4]);
  fence(model, [7.4, 1.8], [7.4, -7.4]);
  roundTree(model, { x: 6, z: -5.6, scale: 0.6 });
  bush(model, { x: -6.6, z: 2.4, scale: 0.7 });
  flowerBed(model, [0.8, 2.6], { x: 6.6, y: 0.1, z: -1 }, 14);
  streetLamp(model, { x: 0.8, z: 6.4 });
}

function drawLegs(model: Model): void {
  // Gives the point on a leg's centre line at height y. The distance from the axis shrinks from 5
  // at the ground to 3 at `HEIGHT`, so it is about 4.35 at y 3.6. Leg 6 lands on leg 0 again
  // because the angle has gone full circle, so callers can pass `leg + 1` without wrapping it.
  const point = (leg: number, y: number): Point => {
    const angle = ((leg + 0.5) / LEGS) * 2 * Math.PI;
    const reach = FOOT - (y / HEIGHT) * (FOOT - 3);
    return [reach * Math.cos(angle), y, reach * Math.sin(angle)];
  };
  for (let leg = 0; leg < LEGS; leg++) {
    // The extra 0.8 continues the same slope and pushes the leg's head into the tank's flared
    // underside, so no gap shows.
    model.bar(point(leg, 0), point(leg, HEIGHT + 0.8), 0.25, TIN, 8);
    for (const y of [3.6, 7.4]) model.bar(point(leg, y), point(leg + 1, y), 0.13, TIN, 6);
    // Crossed braces for each storey between this leg and the next. The limits repeat the heights
    // 3.6 and 7.4 of the horizontal bars, so the crosses meet them.
    for (const [low, high] of [
      [0.2, 3.6],
      [3.6, 7.4],
      [7.4, HEIGHT],
    ] as const) {
      model.bar(point(leg, low), point(leg + 1, high), 0.07, STEEL, 4);
      model.bar(point(leg + 1, low), point(leg, high), 0.07, STEEL, 4);
    }
  }
  model.cylinder([0.8, 0.55], HEIGHT, BLUE, {}, 16);
  model.cylinder(1.3, 0.6, shaded(TIN, 0.8), {}, 16);
}

function drawTank(model: Model): void {
  // The outline has no lid. The roof cone starts at the same 5.4 and is 0.35 wider, so it covers
  // the opening.
  model.revolve(
    [
      [0.6, -0.8],
      [2.4, -0.2],
      [RADIUS, 1.6],
      [RADIUS, 5.4],
    ],
    TIN,
    {},
    40,
  );
  const waves = 36;
  for (let wave = 0; wave < waves; wave++) {
    const angle = (wave / waves) * 2 * Math.PI;
    // The height swings between 0.9 and 2.1 in six waves around the tank. Six strips make one
    // wave: 1.5, 2.02, 2.02, 1.5, 0.98, 0.98. Each strip is 0.76 wide where its share of the
    // circumference is about 0.72, so neighbours overlap.
    const tall = 1.5 + 0.6 * Math.sin(angle * 6);
    model.at({ turn: angle }, () => model.box([0.76, tall, 0.16], BLUE, { y: 1.8, z: RADIUS }));
  }
  model.cylinder(RADIUS + 0.8, 0.18, DARK, { y: 1.5 }, 36);
  // The handrail lies at 2.5, where the posts end (1.6 + 0.9), and shares their distance from the
  // axis. That is 0.05 inside the walkway's edge.
  model.at({ y: 2.5, tilt: Math.PI / 2 }, () => model.ring(RADIUS + 0.75, 0.06, WHITE));
  for (let post = 0; post < 18; post++) {
    const angle = (post / 18) * 2 * Math.PI;
    const at = { x: (RADIUS + 0.75) * Math.cos(angle), y: 1.6, z: (RADIUS + 0.75) * Math.sin(angle) };
    model.box([0.08, 0.9, 0.08], WHITE, at);
    // Every third post carries a lamp, six in all. The later y replaces the post's own, which
    // lifts the ball above the rail.
    if (post % 3 === 0)
      model.ball(0.19, material('#fff2d2', { glow: '#ffd28a', strength: 2.8 }), { ...at, y: 2.65 }, 1);
  }
  model.cylinder([RADIUS + 0.35, 0.2], 2.3, ROOF, { y: 5.4 }, 36);
  model.ball(0.32, material('#ff5a40', { glow: '#ff4030', strength: 3 }), { y: 7.9 }, 1);
  model.light(7, { y: 3, z: RADIUS + 2.4 }, '#ffce90', 1.1);
  model.light(7, { x: RADIUS + 2.4, y: 3 }, '#ffce90', 1.1);
}

function drawPumpHouse(model: Model): void {
  const [width, depth, height] = [3.8, 3.4, 2.8];
  model.box([width, height, depth], material('#c9785a', { pattern: 'brick', size: 0.36 }));
  onWalls(model, [width, depth], (_, side) => {
    if (side === 0) door(model, [1.1, 2.1], BLUE, {});
    else wallWindow(model, [1.5, 1.2], { y: 1 }, { lit: 1, bars: 2 });
    model.light(5, { y: 1.8, z: 1.6 }, '#ffb860', 1);
  });
  hipRoof(model, [width, depth], 1.3, ROOF, { y: height }, { over: 0.4 });
}

function drawPond(model: Model, place: Placement): void {
  const water = material('#3fb4e0', { pattern: 'water', gloss: 0.6, glow: '#3fb4e0', strength: 0.4 });
  model.at(place, () => {
    model.cylinder(1.7, 0.24, shaded(WHITE, 0.8), {}, 22);
    // The stone disc below is solid and ends at 0.24, so the water has to reach 0.3 to be visible.
    // Its smaller radius leaves a stone edge of 0.3.
    model.cylinder(1.4, 0.1, water, { y: 0.2 }, 22);
    for (const [x, z] of [
      [0.5, 0.2],
      [-0.4, -0.3],
    ] as const) {
      model.ball(0.26, WHITE, { x, y: 0.42, z, scale: [1.4, 0.8, 0.9] }, 1);
      // Head and beak are offset from the body along +x, so both birds look the same way.
      model.ball(0.15, WHITE, { x: x + 0.28, y: 0.7, z }, 1);
      model.box([0.16, 0.06, 0.1], material('#f59b22'), { x: x + 0.46, y: 0.66, z });
    }
  });
}
