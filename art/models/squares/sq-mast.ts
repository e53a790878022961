import { cycle } from '../../kit/lists.ts';
import { DARK, material, STEEL, shaded, WHITE, WOOD } from '../../kit/material.ts';
import type { Model, Placement, Point } from '../../kit/model.ts';
import { bench, streetLamp } from '../../kit/street.ts';

const DECK = material('#c08a55', { pattern: 'plank', size: 0.7 });
const ROPE = material('#e3cf9c');
const RED = material('#dd3b31', { gloss: 0.3 });
const FLAGS = ['#e8402f', '#ffcf3a', '#2f7fd0', '#ffffff', '#2fa36b', '#e8402f', '#2f7fd0', '#ffcf3a'];

/** A ship's mast with signal flags, on a deck with a rowing boat. */
export default function pierMast(model: Model): void {
  model.box([15.6, 0.5, 15.6], DECK);
  model.box([15.8, 0.3, 15.8], shaded(WOOD, 0.7));
  drawMast(model, { x: -1.4, y: 0.5, z: -1.4 });
  drawBoat(model, { x: 3.7, y: 0.5, z: -4.4, turn: 0.35 });
  drawRail(model);
  for (const [x, z] of [
    [6.7, 6.7],
    [-6.7, 6.7],
    [6.7, -6.7],
  ] as const)
    drawBollard(model, { x, y: 0.5, z });
  for (const [x, z, turn] of [
    [-2.6, 5.6, 0],
    [5.6, 1.6, Math.PI / 2],
  ] as const)
    bench(model, { x, y: 0.5, z, turn, scale: 1.4 });
  streetLamp(model, { x: 1.6, y: 0.5, z: 6.8 }, 4.2);
  streetLamp(model, { x: 6.8, y: 0.5, z: -1.6 }, 4.2);
  drawCrates(model, { x: -5.6, y: 0.5, z: 0.4 });
}

function drawMast(model: Model, place: Placement): void {
  const [height, yard] = [11.8, 8.6];
  model.at(place, () => {
    model.cylinder([1.5, 1.3], 0.7, WHITE, {}, 12);
    model.cylinder([0.36, 0.2], height, WHITE, {}, 10);
    model.bar([-2.9, yard, 2.9], [2.9, yard, -2.9], 0.16, WHITE, 8);
    model.ball(0.4, RED, { y: height });
    const ends: Point[] = [
      [-6, 0.2, 6],
      [6, 0.2, -6],
    ];
    for (const end of ends) drawFlags(model, [0, height - 0.3, 0], end);
    model.cylinder(0.42, 0.7, material('#ffe9c0', { glow: '#ffc878', strength: 3 }), { y: yard + 0.3 }, 10);
    model.light(13, { x: 2, y: yard - 2, z: 2 }, '#ffc878', 1.3);
  });
}

function drawFlags(model: Model, from: Point, to: Point): void {
  model.bar(from, to, 0.05, ROPE, 4);
  const count = 7;
  const at = (part: number): Point => [
    from[0] + (to[0] - from[0]) * part,
    from[1] + (to[1] - from[1]) * part,
    from[2] + (to[2] - from[2]) * part,
  ];
  for (let flag = 0; flag < count; flag++) {
    const [x, y, z] = at((flag + 0.25) / (count + 0.6));
    const [right, low, near] = at((flag + 0.95) / (count + 0.6));
    const cloth = material(cycle(FLAGS, flag));
    model.quad([x, y - 1.3, z], [right, low - 1.3, near], [right, low, near], [x, y, z], cloth);
    model.quad([right, low - 1.3, near], [x, y - 1.3, z], [x, y, z], [right, low, near], cloth);
  }
}

function drawBoat(model: Model, place: Placement): void {
  const ring = (y: number, half: number, width: number): Point[] =>
    Array.from({ length: 16 }, (_, step) => {
      const angle = (step / 16) * 2 * Math.PI;
      const along = Math.cos(angle);
      return [half * along, y, width * Math.sin(angle) * (1 - 0.25 * along * along)];
    });
  model.at(place, () => {
    for (const x of [-1.6, 1.6]) model.box([0.3, 0.8, 2.6], WOOD, { x });
    model.skin([ring(0.7, 3.3, 1.45), ring(1.05, 3.25, 1.4)], WHITE);
    model.skin([ring(1.05, 3.25, 1.4), ring(1.75, 2.7, 1), ring(2, 2, 0.35), ring(2.02, 0.1, 0.02)], RED);
    model.box([4.6, 0.22, 0.2], WHITE, { y: 1.9 });
  });
}

function drawRail(model: Model): void {
  for (const side of [0, 1]) {
    model.at({ turn: side ? Math.PI / 2 : 0 }, () => {
      for (let post = 0; post < 6; post++)
        model.box([0.3, 1.6, 0.3], WHITE, { x: -7.4 + post * 2.96, y: 0.5, z: -7.4 });
      for (const y of [1.2, 1.9]) model.box([15, 0.16, 0.16], WHITE, { y, z: -7.4 });
    });
  }
  model.at({ x: -7.2, y: 1.6, z: 2.4, turn: Math.PI / 2 }, () => {
    for (let part = 0; part < 2; part++) model.ring(0.8, 0.24, part ? WHITE : RED, { z: 0.1 * part });
  });
}

function drawBollard(model: Model, place: Placement): void {
  model.at(place, () => {
    model.cylinder([0.5, 0.38], 0.9, DARK, {}, 12);
    model.cylinder(0.58, 0.26, DARK, { y: 0.9 }, 12);
    for (const y of [0.2, 0.4, 0.6]) model.ring(0.52, 0.11, ROPE, { y, tilt: Math.PI / 2 });
  });
}

function drawCrates(model: Model, place: Placement): void {
  model.at(place, () => {
    model.box([1.9, 1.3, 1.9], WOOD, { turn: 0.2 });
    model.box([1.5, 1.1, 1.5], shaded(WOOD, 1.35), { x: 0.2, y: 1.3, turn: 0.7 });
    for (let fish = 0; fish < 7; fish++)
      model.ball(
        0.26,
        STEEL,
        { x: -0.3 + 0.17 * fish, y: 2.45, z: fish % 2 ? 0.2 : -0.2, scale: [0.6, 0.5, 1.6] },
        1,
      );
  });
}
