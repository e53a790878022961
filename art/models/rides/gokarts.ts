/*
 * Builds the still scenery of the kart track, with no view and so no movement. The kerbs, the
 * asphalt and the centre line are bands along one course, found by the name 'gokarts', and the
 * tyre stacks are placed beside that same course. The start, the stand, the floodlights and the
 * pit have fixed coordinates instead, so a change of the course means moving them by hand.
 */
import { litPaint, rideGround, rider, ticketBooth } from '../../kit/funfair.ts';
import { cycle } from '../../kit/lists.ts';
import { BLACK, DARK, material, STEEL, WHITE } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { besideCourse, courseBand } from './course.ts';

const GRASS = material('#5fb03c', { pattern: 'lawn', size: 2.4 });
const ASPHALT = material('#51555e', { pattern: 'rough' });
const KERBS = [litPaint('#e8402f', 0.9), litPaint('#fbf7ee', 0.9)];
const TYRES = [BLACK, material('#e8402f'), BLACK, WHITE];

/** A winding track with kerbs and tyres. Nothing high stands in front of it, as the game draws the karts over it. */
export default function goKarts(model: Model): void {
  model.lot = 28;
  rideGround(model, [62.8, 46.8], GRASS, 12);
  // The bands lie on top of each other at 0.5, 0.58 and 0.64, so each one covers the middle of the
  // one below. The kerb band reaches 4.7 and the asphalt 3.9, which leaves 0.8 of kerb visible on
  // both sides.
  courseBand(model, 'gokarts', [-4.7, 4.7], 0.5, (step) => cycle(KERBS, step), 110);
  courseBand(model, 'gokarts', [-3.9, 3.9], 0.58, () => ASPHALT);
  // Two steps of white and two of asphalt make the dashes.
  courseBand(model, 'gokarts', [-0.16, 0.16], 0.64, (step) => (step % 4 < 2 ? WHITE : ASPHALT));
  drawStart(model);
  for (const [from, to, side] of [
    [0.2, 0.32, 6],
    [0.39, 0.49, -6],
    [0.55, 0.63, 6],
    [0.72, 0.78, -6],
    [0.88, 1, 6],
  ] as const)
    drawTyres(model, from, to, -side);
  drawStand(model, { x: -20.4, z: -17 });
  drawFloodlights(model);
  drawPit(model, { x: 22, y: 0.4, z: -13.4 });
  ticketBooth(model, '#e8402f', { x: 27.6, z: 20, scale: 0.9 });
}

function drawStart(model: Model): void {
  for (let row = 0; row < 3; row++)
    for (let square = 0; square < 8; square++)
      model.box([0.95, 0.05, 0.95], (row + square) % 2 ? BLACK : WHITE, {
        x: 4 + row * 0.95,
        y: 0.62,
        z: 13.9 + square * 0.95,
      });
  for (const [place, x] of [-1.6, -6, -10.4].entries())
    model.box([0.3, 0.05, 3], WHITE, { x, y: 0.62, z: place % 2 ? 19.2 : 15.6 });
}

function drawTyres(model: Model, from: number, to: number, side: number): void {
  // Both ends get a stack, so there is one more than the count: from 0.2 to 0.32 the count is 11
  // and 12 stacks are drawn. A stretch too short to round up to 1 would divide zero by zero below.
  const count = Math.round((to - from) * 95);
  for (let tyre = 0; tyre <= count; tyre++) {
    const [x, y, z] = besideCourse('gokarts', from + ((to - from) * tyre) / count, side);
    // Each stack takes two of the four paints, so stacks of black and red alternate with stacks of
    // black and white.
    for (const level of [0, 1])
      model.cylinder(0.85, 0.62, cycle(TYRES, tyre * 2 + level), { x, y: y + 0.4 + level * 0.64, z }, 12);
  }
}

function drawStand(model: Model, place: Placement): void {
  const length = 17;
  // The place is spread last, so a y in it replaces the 0.4.
  model.at({ y: 0.4, ...place }, () => {
    for (let row = 0; row < 4; row++) {
      const z = 2.6 - row * 2;
      model.box([length, 1.2 + row * 1.4, 2], cycle([litPaint('#2f74d0', 0.7), STEEL], row), { z });
      for (let seat = 0; seat < 8; seat++)
        if ((seat * 3 + row * 5) % 7 !== 2)
          rider(
            model,
            seat * 3 + row,
            { x: (seat - 3.5) * 2.05, y: 1.2 + row * 1.4, z, turn: -Math.PI / 2, scale: 0.86 },
            (seat + row) % 3 === 0,
          );
    }
    for (const x of [-length / 2, length / 2]) model.cylinder(0.25, 12, WHITE, { x, z: -4.2 }, 8);
    model.at({ y: 11.6, z: -1.6, tilt: 0.12 }, () => {
      for (let column = 0; column < 9; column++)
        for (let row = 0; row < 3; row++)
          model.box([2, 0.4, 2], (column + row) % 2 ? litPaint('#2f3440', 0.2) : litPaint('#fbf7ee', 0.9), {
            x: (column - 4) * 2,
            z: (row - 1) * 2,
          });
    });
    model.light(12, { y: 8, z: 1 }, '#ffe0b0', 1.3);
  });
}

function drawFloodlights(model: Model): void {
  const lamp = material('#ffffff', { glow: '#f2f6ff', strength: 3.4 });
  for (const [x, z] of [
    [-29, -19],
    [8, -21.6],
    [29, -19.6],
    [-29.4, 20],
  ] as const) {
    model.cylinder([0.4, 0.28], 17, STEEL, { x, z }, 8);
    // This turn points the local +z axis at the middle of the ground, so the lamps at z 0.3 are on
    // the inner face of the panel.
    model.at({ x, y: 16.4, z, turn: Math.atan2(-x, -z) }, () => {
      model.box([5, 2.6, 0.5], DARK);
      for (const left of [-1.6, 0, 1.6])
        for (const up of [0.75, 1.85]) model.ball(0.55, lamp, { x: left, y: up, z: 0.3 }, 1);
    });
  }
  // The lamps on the masts only glow. These lights, set low at 7, brighten the track itself.
  for (const [x, z] of [
    [-16, 14],
    [0, 14],
    [16, 13],
    [20, 0],
    [6, -9],
    [-6, -12],
    [-22, -2],
    [-5, 2],
  ] as const)
    model.light(16, { x, y: 7, z }, '#eef2ff', 1.7);
}

function drawPit(model: Model, place: Placement): void {
  model.at(place, () => {
    model.box([13, 5, 6], litPaint('#f2ede0', 0.25));
    // The three doors glow with a strength of 1.3, 1.6 and 1.9, so they don't look alike.
    for (const [bay, x] of [-4.1, 0, 4.1].entries())
      model.box([3.3, 3.6, 0.3], material('#8a6a4a', { glow: '#ffb860', strength: 1.3 + bay * 0.3 }), {
        x,
        y: 0.3,
        z: 3,
      });
    for (let stripe = 0; stripe < 8; stripe++)
      model.box([1.75, 0.8, 7.4], cycle(KERBS, stripe), { x: (stripe - 3.5) * 1.75, y: 5 });
  });
}
