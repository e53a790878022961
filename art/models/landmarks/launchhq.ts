import { coin } from '../../kit/emblems.ts';
import { curtainWall } from '../../kit/facades.ts';
import { type Face, glassFace, tintedGlass } from '../../kit/glass.ts';
import { DARK, material, STEEL, WHITE } from '../../kit/material.ts';
import type { FlatPoint, Model, Point } from '../../kit/model.ts';
import { frontGardens, square } from '../../kit/square.ts';
import { onWalls, steps, WARM_LIGHT } from '../../kit/walls.ts';

const LENGTH = 40;
const WIDTH = 15;
const HEIGHT = 34;
const PARTS = 20;
const DECK = material('#4a56c8', { gloss: 0.3, glow: '#3a4ae0', strength: 0.35 });
const LINE = material('#fff3c8', { glow: '#ffd25a', strength: 2.2 });
const FLAME = material('#ff9a2e', { glow: '#ff7a1a', strength: 2.6 });

/** A huge launch ramp for coins. Two roll up, and one takes off. */
export default function launchHeadquarters(model: Model): void {
  square(model);
  model.at({ x: -1, z: -5 }, () => {
    drawRamp(model);
    drawHall(model);
    const [lip, top] = curve(1);
    coin(model, 3, { ...onDeck(0.42), turn: 0 });
    coin(model, 3.4, { ...onDeck(0.74), turn: 0 });
    drawFlight(model, [lip - 1, top + 6.5, 0]);
  });
  frontGardens(model, 17.4, [12, 7]);
}

/** The deck's profile, from the lower end on the right to the upper one on the left. */
function curve(part: number): FlatPoint {
  return [LENGTH / 2 - LENGTH * part, 0.6 + HEIGHT * part ** 2.3];
}

function onDeck(part: number): { x: number; y: number } {
  const [x, y] = curve(part);
  return { x, y: y + 0.5 };
}

function drawRamp(model: Model): void {
  const half = WIDTH / 2;
  const inner = half - 0.6;
  for (let index = 0; index < PARTS; index++) {
    const [[right, low], [left, high]] = [curve(index / PARTS), curve((index + 1) / PARTS)];
    const deck = (z: number, up = 0): [Point, Point] => [
      [right, low + up, z],
      [left, high + up, z],
    ];
    const [[a, b], [c, d]] = [deck(half), deck(-half)];
    model.quad(a, c, d, b, DECK);
    for (const z of [-half, half]) model.bar(...deck(z, 0.3), 0.6, WHITE, 8);
    if (index % 2) for (const z of [-2.6, 2.6]) model.bar(...deck(z, 0.12), 0.2, LINE, 5);
    for (const side of [-1, 1]) {
      const wall: Face = [
        [left, 0, side * inner],
        [right, 0, side * inner],
        [right, low, side * inner],
        [left, high, side * inner],
      ];
      if (high > 2)
        glassFace(model, wall, [1.9, 2.3], () => tintedGlass(model, { tint: '#5f6fe0', lit: 0.55 }));
      if (index % 2)
        model.bar([left, 0, side * (inner + 0.1)], [left, high, side * (inner + 0.1)], 0.28, WHITE, 6);
    }
  }
  drawBack(model, inner);
}

/** A wall of windows below the upper end. */
function drawBack(model: Model, inner: number): void {
  const [x, top] = curve(1);
  const wall: Face = [
    [x, 0, -inner],
    [x, 0, inner],
    [x, top, inner],
    [x, top, -inner],
  ];
  glassFace(model, wall, [1.7, 2.3], () => tintedGlass(model, { tint: '#5f6fe0', lit: 0.55 }));
  for (const y of [7, 14, 21, 28]) model.box([0.6, 0.5, 2 * inner + 0.8], WHITE, { x, y });
  model.box([2.4, 1.2, WIDTH + 1.2], LINE, { x: x - 0.6, y: top - 0.6 });
  model.box([2.8, 0.6, WIDTH + 1.6], WHITE, { x: x - 0.6, y: top + 0.5 });
}

function drawHall(model: Model): void {
  const size = [25, 6] as const;
  model.at({ x: -4, z: WIDTH / 2 + 2.6 }, () => {
    steps(model, [size[0] - 2, size[1] + 2], 3, {}, WHITE);
    model.box([size[0], 5, size[1]], DARK);
    onWalls(model, size, (length, side) => {
      if (side === 2) return;
      const panes = { columns: Math.round(length / 1.8), rows: 1, floor: 3.8, y: 0.5 };
      curtainWall(model, length, panes, { lit: 0.95, light: WARM_LIGHT, tint: '#59a8c4', frame: STEEL });
      for (const x of [-length / 3, length / 3]) model.light(8, { x, y: 2.6, z: 2.6 }, '#ffbe70', 1.2);
    });
    model.box([size[0] + 1.4, 0.6, size[1] + 2], WHITE, { y: 4.9, z: 0.6 });
  });
}

function drawFlight(model: Model, [x, y, z]: Point): void {
  coin(model, 4, { x, y, z });
  model.bar([x + 1.4, y - 6.4, z], [x, y + 0.4, z], 0.3, STEEL, 6);
  for (const [out, size] of [
    [4.4, 1.7],
    [6.2, 1.2],
    [7.6, 0.8],
  ] as const) {
    model.ball(size, FLAME, { x: x + out, y: y + 4 - out * 0.75, z });
  }
}
