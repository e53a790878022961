/*
 * Builds a circus: a striped tent with a porch and strings of lights, and beside it an elephant on
 * a drum, a ball, a booth and flags. Wall and roof are both made of SIDES strips and pick their
 * cloth by the same side number, so the stripes run unbroken from the ground to the lantern. SIDES
 * has to stay even, or two strips of one colour would meet. Tent parts are placed relative to the
 * tent's own centre at (-3, -3), the others relative to the whole ground.
 */
import { star } from '../../kit/emblems.ts';
import { GILT, litPaint, rideGround, stripedCone, ticketBooth } from '../../kit/funfair.ts';
import { ringOf } from '../../kit/glass.ts';
import { cycle } from '../../kit/lists.ts';
import { DARK, material, shaded, WHITE } from '../../kit/material.ts';
import type { FlatPoint, Model, Placement, Point } from '../../kit/model.ts';
import { flag } from '../../kit/street.ts';
import { stringLights } from '../../kit/yard.ts';

const CLOTH = [litPaint('#e03a30', 1.15), litPaint('#ffd35a', 1.25)];
const BULB = material('#fff2c8', { glow: '#ffcf5a', strength: 3.4 });
const [SIDES, RADIUS, WALL] = [24, 18.5, 9];

/** A big top that glows from within, and an elephant. */
export default function circus(model: Model): void {
  rideGround(model, [46.8, 46.8], material('#dcc08e', { pattern: 'rough' }), 16);
  model.at({ x: -3, y: 0.4, z: -3 }, () => {
    drawWall(model);
    drawRoof(model);
    // The outer two angles lie evenly about π/4, the direction of the porch: (0.22 + 1.35) / 2 is
    // 0.785.
    for (const turn of [0.22, Math.PI / 4, 1.35]) drawRopes(model, turn);
    drawPorch(model);
  });
  drawElephant(model, { x: 18.6, y: 0.4, z: 8.6, turn: -0.5 });
  drawBall(model, { x: 8, y: 0.4, z: 19.4 });
  ticketBooth(model, '#e03a30', { x: 18.4, z: 18.4 });
  for (const [x, z] of [
    [-20, 14],
    [14, -20],
  ] as const)
    flag(model, 9, '#2f86e0', { x, z, scale: 1.5 });
}

function drawWall(model: Model): void {
  const edge = ringOf(SIDES, RADIUS, 0);
  for (const [side, [x, , z]] of edge.entries()) {
    // After the last side, cycle returns to the first corner and closes the wall.
    const [toX, , toZ] = cycle(edge, side + 1);
    model.quad([x, 0, z], [toX, 0, toZ], [toX, WALL, toZ], [x, WALL, z], shaded(cycle(CLOTH, side), 0.92));
    model.cylinder(0.24, WALL, WHITE, { x, z }, 6);
  }
  for (const [x, , z] of ringOf(48, RADIUS + 0.9, 0)) model.ball(0.4, BULB, { x, y: WALL - 0.2, z }, 1);
}

/** The cloth sags between the eaves and the rings, with a lantern on top. */
function drawRoof(model: Model): void {
  // Pairs of radius and height. The first lies below the top of the wall and outside it, so the
  // cloth overhangs by 0.8. Each stretch is steeper than the one below, with slopes of about 0.6,
  // 1, 1.6 and 2.5 above the eaves, and this makes the sag.
  const profile: FlatPoint[] = [
    [RADIUS + 1.2, WALL - 0.8],
    [RADIUS + 0.8, WALL + 0.6],
    [13.4, 13.4],
    [8.4, 18.6],
    [4.4, 25],
    [2.4, 30],
  ];
  const rings = profile.map(([radius, y]) => ringOf(SIDES, radius, y));
  // Dropping the first ring shifts the index by one, so rings[level] is the ring just below above.
  for (const [level, above] of rings.slice(1).entries())
    for (let side = 0; side < SIDES; side++) {
      const below = rings[level] as Point[];
      const next = (side + 1) % SIDES;
      const corners = [below[side], below[next], above[next], above[side]] as [Point, Point, Point, Point];
      model.quad(...corners, cycle(CLOTH, side));
    }
  // The gilt drum, from 29.8 to 31, hides the open top of the cloth at height 30.
  model.cylinder(2.7, 1.2, GILT, { y: 29.8 }, 16);
  for (const [x, , z] of ringOf(12, 2.8, 0)) model.ball(0.42, BULB, { x, y: 30.4, z }, 1);
  stripedCone(model, [3.3, 3.4], CLOTH, 12, { y: 31.4 });
  flag(model, 5, '#2f86e0', { y: 34, scale: 1.5 });
}

function drawRopes(model: Model, turn: number): void {
  const [x, z] = [Math.sin(turn), Math.cos(turn)];
  stringLights(model, [x * 2.6, 31, z * 2.6], [x * RADIUS * 1.05, WALL + 1.6, z * RADIUS * 1.05], -0.2);
  model.light(15, { x: x * 23, y: 8, z: z * 23 }, '#ffb85a', 1.4);
}

/** The entrance, towards the viewer. */
function drawPorch(model: Model): void {
  model.at({ turn: Math.PI / 4 }, () => {
    // The porch is 5 deep, so its back reaches to 17.6, inside the wall at 18.5, and no gap shows.
    model.at({ z: RADIUS + 1.6 }, () => {
      model.box([9.6, 8, 5], cycle(CLOTH, 1));
      model.box([5.4, 6.2, 0.4], material('#5a2014', { glow: '#ff8a3a', strength: 1.2 }), { z: 2.5 });
      for (const side of [-1, 1]) {
        model.cushion([1.7, 6.4, 0.8], cycle(CLOTH, 0), { x: side * 2.7, z: 2.7 }, 0.3);
        model.cylinder(0.5, 10, GILT, { x: side * 4.9, z: 2.8 }, 8);
        model.ball(0.9, BULB, { x: side * 4.9, y: 10.6, z: 2.8 });
      }
      model.box([10.6, 2.2, 0.7], cycle(CLOTH, 0), { y: 7.6, z: 2.8 });
      for (let bulb = 0; bulb < 9; bulb++) model.ball(0.34, BULB, { x: (bulb - 4) * 1.2, y: 8.7, z: 3.3 }, 1);
      model.at({ y: 12.2, z: 2.8 }, () => star(model, 2.7, BULB, {}, 0.8));
    });
  });
}

function drawElephant(model: Model, place: Placement): void {
  const grey = material('#9aa3b5', { glow: '#8fa0d0', strength: 0.25 });
  model.at({ scale: 1.3, ...place }, () => {
    model.cylinder([2.3, 2], 1.4, cycle(CLOTH, 0), {}, 12);
    model.cylinder(2.1, 0.2, GILT, { y: 1.4 }, 12);
    for (const x of [-0.9, 0.9])
      for (const z of [-0.7, 0.7]) model.cylinder(0.5, 2, grey, { x, y: 1.6, z }, 8);
    model.ball(1.75, grey, { y: 4.2, scale: [1.15, 0.95, 0.9] });
    model.cushion([2, 0.5, 3.3], cycle(CLOTH, 0), { y: 5.4 }, 0.2);
    model.ball(1.2, grey, { x: 2.1, y: 5.2 });
    for (const side of [-1, 1]) {
      model.ball(1.2, shaded(grey, 0.88), { x: 1.6, y: 5.4, z: side * 1.3, scale: [0.35, 1, 0.85] });
      model.ball(0.18, DARK, { x: 3.1, y: 5.6, z: side * 0.55 }, 1);
    }
    const trunk: Point[] = [
      [3, 4.9, 0],
      [4.1, 4.6, 0],
      [4.8, 5.4, 0],
      [4.7, 6.8, 0],
    ];
    for (const [index, to] of trunk.slice(1).entries())
      model.bar(trunk[index] as Point, to, [0.5 - index * 0.08, 0.42 - index * 0.08], grey);
    model.box([1.1, 1.3, 0.2], WHITE, { x: 4.9, y: 6.7 });
    model.cylinder([0.8, 0.05], 1.5, cycle(CLOTH, 1), { x: 2.1, y: 6.2 }, 10);
  });
}

function drawBall(model: Model, place: Placement): void {
  const paints = [litPaint('#2f86e0', 0.8), WHITE];
  model.at(place, () => {
    for (let slice = 0; slice < 8; slice++) {
      const start = (slice / 8) * 2 * Math.PI;
      for (let part = 0; part < 4; part++) {
        const angle = start + (part / 4) * (Math.PI / 4);
        // The ball is made of 32 thin discs, each 11.25 degrees further round. A disc shows on
        // both sides, so slice 4 falls on slice 0; both have the same paint because 4 is even.
        // With six slices, slice 3 would cover slice 0 in the other paint.
        model.ball(2.2, cycle(paints, slice), { y: 2.2, turn: angle, scale: [1, 1, 0.12] });
      }
    }
  });
}
