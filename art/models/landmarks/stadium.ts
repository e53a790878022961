import type { View } from '../../catalogue.ts';
import { cycle } from '../../kit/lists.ts';
import { BLACK, material, STEEL, shaded, WHITE } from '../../kit/material.ts';
import type { Model, Placement, Point } from '../../kit/model.ts';
import { flag, paving, streetLamp } from '../../kit/street.ts';
import { roundTree } from '../../kit/trees.ts';
import { wallWindow } from '../../kit/walls.ts';

/** Radius of the first row of seats, and the distance and rise from row to row. */
const FIRST_ROW = 14.6;
const ROW = 0.62;
const ROWS = 11;
const SEATS_AROUND = 112;
const AISLE_EVERY = 14;
const WALL_HEIGHT = 8.4;
const PITCH = { length: 25, width: 17 };
const SEATS = [material('#d23b30'), material('#e9e2d2')];
const SHIRTS = ['#f7f2e6', '#ffd23f', '#2f6fb8', '#e2442f', '#33405c', '#f08a2c'].map((color) =>
  material(color),
);
const FACADE = material('#efe6d4');
const GRASS = material('#58ad3a', { pattern: 'lawn', size: 1.25 });

/** Stands around a pitch, on 3 × 3 plots. There are only three floodlights, as the nearest would hide the pitch. */
export default function stadium(model: Model, { turn }: View): void {
  const nearest = turn ? -2 : 2;
  paving(model, [47.4, 47.4]);
  drawPitch(model);
  drawStands(model);
  drawFacade(model);
  drawRim(model);
  for (const x of [-1, 1]) {
    for (const z of [-1, 1]) {
      if (x + z !== nearest) drawFloodlight(model, { x: x * 19.8, z: z * 19.8, turn: Math.atan2(-x, -z) });
      roundTree(model, { x: x * 22.3, z: z * 17.4, scale: 0.6 });
      roundTree(model, { x: x * 17.4, z: z * 22.3, scale: 0.6 });
    }
  }
  for (const place of [-9, 9]) {
    streetLamp(model, { x: place, z: 23 });
    streetLamp(model, { x: 23, z: place });
  }
  model.light(27, { y: 12 }, '#fff2d8', 5);
  drawGate(model, { z: 22.2 });
  drawGate(model, { x: 22.2, turn: Math.PI / 2 });
}

/** A point on an oval with nearly straight sides. A full turn of `angle` goes around it once. */
function oval(reach: number, y: number, angle: number): Point {
  const [cosine, sine] = [Math.cos(angle), Math.sin(angle)];
  const bend = (value: number) => Math.sign(value) * Math.abs(value) ** 0.72;
  return [reach * bend(cosine), y, reach * 0.93 * bend(sine)];
}

function ovalRing(reach: number, y: number): Point[] {
  return Array.from({ length: SEATS_AROUND }, (_, step) =>
    oval(reach, y, (step / SEATS_AROUND) * 2 * Math.PI),
  );
}

function drawPitch(model: Model): void {
  const line = material('#f6f4ea');
  const { length, width } = PITCH;
  const y = 0.24;
  model.skin([ovalRing(FIRST_ROW, 0.2), ovalRing(0.1, 0.2)], material('#c4553c'));
  model.box([length, 0.06, width], GRASS, { y: 0.2 });
  for (const side of [-1, 1]) {
    model.box([length - 1, 0.05, 0.2], line, { y, z: side * (width / 2 - 0.5) });
    model.box([0.2, 0.05, width - 1], line, { y, x: side * (length / 2 - 0.5) });
    model.box([0.2, 0.05, 8], line, { y, x: side * (length / 2 - 4) });
    for (const z of [-4, 4]) model.box([3.6, 0.05, 0.2], line, { y, x: side * (length / 2 - 2.2), z });
    model.at({ x: side * (length / 2 - 0.5) }, () => {
      for (const z of [-1.6, 1.6]) model.bar([0, 0.2, z], [0, 1.7, z], 0.1, WHITE, 6);
      model.bar([0, 1.7, -1.6], [0, 1.7, 1.6], 0.1, WHITE, 6);
    });
  }
  model.box([0.2, 0.05, width - 1], line, { y });
  model.ring(2.7, 0.1, line, { y: 0.22, tilt: Math.PI / 2 });
}

/** Steps with seats in two colours, half of them taken. */
function drawStands(model: Model): void {
  const reach = (row: number) => FIRST_ROW + row * ROW;
  const height = (row: number) => 1.1 + row * ROW;
  for (let row = 0; row < ROWS; row++) {
    const [front, back] = [reach(row), reach(row + 1)];
    const top = height(row);
    model.skin(
      [ovalRing(front, row ? height(row - 1) : 0.1), ovalRing(front, top), ovalRing(back, top)],
      material('#b9b2a6'),
    );
    for (let seat = 0; seat < SEATS_AROUND; seat++) {
      if (seat % AISLE_EVERY === 0) continue;
      const angle = (seat / SEATS_AROUND) * 2 * Math.PI;
      const [x, y, z] = oval((front + back) / 2 + 0.1, top, angle);
      const turn = Math.atan2(-x, -z);
      const color = cycle(SEATS, Math.floor(seat / AISLE_EVERY));
      model.box([0.78, 0.34, 0.4], color, { x, y, z, turn });
      if (model.random() < 0.55) model.box([0.46, 0.62, 0.3], model.pick(SHIRTS), { x, y: y + 0.2, z, turn });
    }
  }
}

/** The outer wall leans outwards, with slim ribs between tall lit openings. */
function drawFacade(model: Model): void {
  const top = 21.9;
  model.skin([ovalRing(20.6, 0.1), ovalRing(top, WALL_HEIGHT)], FACADE);
  model.skin(
    [ovalRing(top, WALL_HEIGHT), ovalRing(FIRST_ROW + ROWS * ROW - 0.1, WALL_HEIGHT)],
    shaded(FACADE, 0.9),
  );
  const ribs = 56;
  const wallAt = (part: number, out: number, up: number) => {
    const lean = 20.6 + (top - 20.6) * (up / WALL_HEIGHT);
    return oval(lean + out, up, (part / ribs) * 2 * Math.PI);
  };
  for (let rib = 0; rib < ribs; rib++) {
    model.bar(wallAt(rib, 0.25, 0.1), wallAt(rib, 0.35, WALL_HEIGHT + 0.3), [0.32, 0.2], WHITE, 6);
    for (const [low, high] of [
      [0.3, 2.9],
      [3.7, 6.6],
    ] as const) {
      const lit = model.random() < 0.8;
      const opening = material('#3d5870', {
        pattern: 'pane',
        chance: 0.9,
        glow: lit ? '#ffa838' : '#27406b',
        strength: lit ? 1.7 + 0.6 * model.random() : 0.1,
      });
      const [left, right] = [rib + 0.2, rib + 0.8];
      const [a, b] = [wallAt(right, 0.08, low), wallAt(left, 0.08, low)];
      const [c, d] = [wallAt(left, 0.08, high), wallAt(right, 0.08, high)];
      model.quad(a, b, c, d, opening, true);
    }
  }
}

function drawRim(model: Model): void {
  const red = material('#c93a2e');
  const light = material('#fff0cc', { glow: '#ffcf7a', strength: 2.3 });
  const y = WALL_HEIGHT - 0.5;
  model.skin([ovalRing(22.2, y), ovalRing(22.4, y + 1), ovalRing(21.7, y + 1)], red);
  model.skin([ovalRing(22.45, y + 0.95), ovalRing(22.5, y + 1.2), ovalRing(22.2, y + 1.2)], light);
  for (let index = 0; index < 12; index++) {
    const [x, , z] = oval(22, y, ((index + 0.5) / 12) * 2 * Math.PI);
    flag(model, 3.4, index % 2 ? '#f2b634' : '#d23b30', { x, y: y + 1, z, scale: 1.1 });
  }
}

/** A mast with lamps that face the middle of the pitch. */
function drawFloodlight(model: Model, place: Placement): void {
  const lamp = material('#fffbe8', { glow: '#fff3d0', strength: 3.4 });
  model.at(place, () => {
    model.bar([-0.7, 0, 0], [-0.25, 17, 0], [0.26, 0.16], STEEL);
    model.bar([0.7, 0, 0], [0.25, 17, 0], [0.26, 0.16], STEEL);
    for (let brace = 1; brace < 7; brace++) {
      const half = 0.7 - brace * 0.068;
      model.bar([-half, brace * 2.4, 0], [half - 0.05, brace * 2.4 + 1.2, 0], 0.1, STEEL, 5);
    }
    model.at({ y: 16.4, tilt: 0.3 }, () => {
      model.box([5, 3.1, 0.3], material('#4d5560'));
      for (let row = 0; row < 3; row++) {
        for (let column = 0; column < 5; column++) {
          const [x, y] = [-1.92 + column * 0.96, 0.55 + row * 0.98];
          model.at({ x, y, z: 0.16, tilt: Math.PI / 2 }, () => model.cylinder(0.4, 0.12, lamp, {}, 12));
          model.at({ x, y, z: -0.16, tilt: Math.PI / 2 }, () =>
            model.cylinder(0.34, 0.12, STEEL, { y: -0.12 }, 10),
          );
        }
      }
    });
  });
}

function drawGate(model: Model, place: Placement): void {
  const red = material('#c93a2e');
  model.at(place, () => {
    model.box([7.4, 4.4, 1.4], FACADE);
    model.box([8, 0.5, 2.8], red, { y: 4.4, z: 0.5 });
    for (const x of [-2.3, 0, 2.3])
      wallWindow(model, [1.7, 3.1], { x, y: 0.35, z: 0.7 }, { lit: 1, bars: 1, frame: red });
    drawFootball(model, 1.5, { y: 6.2, z: 0.4 });
    model.light(7, { y: 2.5, z: 2.8 }, '#ffbe70', 1.2);
  });
}

/** The twelve dark patches lie on the corners of an icosahedron. */
function drawFootball(model: Model, radius: number, place: Placement): void {
  const leather = material('#fbf8ee', { glow: '#ffe9c0', strength: 0.3 });
  const long = (1 + Math.sqrt(5)) / 2;
  const reach = (radius * 0.77) / Math.hypot(1, long);
  model.at(place, () => {
    model.ball(radius, leather, {}, 3);
    for (const a of [-1, 1]) {
      for (const b of [-long, long]) {
        for (const [x, y, z] of [
          [0, a, b],
          [a, b, 0],
          [b, 0, a],
        ] as const) {
          model.ball(radius * 0.4, BLACK, { x: x * reach, y: y * reach, z: z * reach });
        }
      }
    }
  });
}
