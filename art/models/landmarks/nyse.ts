import { curtainWall } from '../../kit/facades.ts';
import { planter } from '../../kit/garden.ts';
import { material, STONE, shaded, WHITE } from '../../kit/material.ts';
import type { FlatPoint, Model } from '../../kit/model.ts';
import { gableRoof } from '../../kit/roofs.ts';
import { column, flag, paving, streetLamp } from '../../kit/street.ts';
import { dentils, door, onWalls, steps, WARM_LIGHT, wallWindow } from '../../kit/walls.ts';

const MARBLE = material('#f3ead8', { pattern: 'stone', size: 0.7 });
const PALE = material('#fbf5e8');
const BRONZE = material('#7f8f7a', { pattern: 'seam', size: 0.7 });
const BELL = material('#f2b234', { gloss: 0.9, glow: '#ffac26', strength: 0.3 });
const BELL_RIM = material('#ffd25a', { gloss: 0.9, glow: '#ffc650', strength: 1 });
const SIZE = [12.4, 11] as const;
const HEIGHT = 8;

/** A marble temple with a huge opening bell on its roof. */
export default function stockExchange(model: Model): void {
  paving(model, [15.7, 15.7]);
  model.at({ x: -0.6, y: 0.1, z: -1.2 }, () => {
    steps(model, [SIZE[0] + 0.6, SIZE[1] + 2.4], 5, { z: 0.6 }, PALE);
    model.at({ y: 1 }, () => {
      drawTemple(model);
      model.at({ y: HEIGHT + 3.4, z: 0.6, turn: Math.PI / 4 }, () => drawBell(model));
    });
  });
  for (const x of [-6.8, 5.8]) flag(model, 7, '#2f5fa8', { x, z: 7, scale: 0.85 });
  for (const z of [-5.6, 0.6, 6.8]) planter(model, { x: 7, z, scale: 0.8 });
  streetLamp(model, { x: 7.2, z: -2.6 });
  streetLamp(model, { x: 7.2, z: 3.8 });
}

function drawTemple(model: Model): void {
  const front = SIZE[1] / 2;
  model.box([SIZE[0] - 1, HEIGHT, SIZE[1] - 2], MARBLE, { z: -1 });
  model.at({ z: -1 }, () =>
    onWalls(model, [SIZE[0] - 1, SIZE[1] - 2], (length, side) => {
      if (side) {
        for (const x of [-length / 3, 0, length / 3])
          wallWindow(model, [1.4, 4.6], { x, y: 1.4 }, { lit: 0.9, bars: 2, frame: PALE });
        return;
      }
      curtainWall(
        model,
        length - 1.6,
        { columns: 7, rows: 2, floor: 3.2, y: 0.5 },
        { lit: 1, light: WARM_LIGHT, frame: BELL },
      );
      door(model, [1.8, 3], material('#6d4a2c'), { z: 0.2 }, BELL);
    }),
  );
  for (let post = 0; post < 6; post++) {
    const x = (post / 5 - 0.5) * (SIZE[0] - 1);
    column(model, [0.5, HEIGHT], PALE, { x, z: front - 0.5 });
  }
  for (const z of [-4.6, -2, 0.8, 3.2]) column(model, [0.4, HEIGHT], PALE, { x: SIZE[0] / 2 - 0.4, z });
  model.box([SIZE[0] + 0.6, 1, SIZE[1] + 0.4], PALE, { y: HEIGHT });
  dentils(model, [SIZE[0] + 0.6, SIZE[1] + 0.4], HEIGHT + 0.6, PALE, 0.7);
  const roof = { y: HEIGHT + 1, turn: Math.PI / 2 };
  gableRoof(model, [SIZE[1] + 0.2, SIZE[0] + 0.4], 2.6, BRONZE, shaded(STONE, 1.05), roof, {
    over: 0.3,
    trim: PALE,
  });
  for (const x of [-4, 0, 4]) model.light(8, { x, y: 2.6, z: front + 1 }, '#ffb85a', 1.4);
}

function drawBell(model: Model): void {
  const profile: FlatPoint[] = [
    [2.75, 0],
    [2.4, 0.5],
    [1.95, 1.5],
    [1.75, 2.8],
    [1.5, 3.8],
    [0.9, 4.5],
    [0.01, 4.7],
  ];
  model.box([7.6, 0.7, 2.6], PALE, { y: -0.7 });
  for (const x of [-3.2, 3.2]) {
    model.box([1, 6.4, 1.5], WHITE, { x });
    model.box([1.4, 0.4, 1.9], PALE, { x, y: 6.2 });
  }
  model.box([8, 0.8, 1.9], PALE, { y: 6.5 });
  model.slab(
    [
      [-4.2, 0],
      [4.2, 0],
      [0, 1.9],
    ],
    1.9,
    PALE,
    { y: 7.3 },
  );
  model.at({ y: 1 }, () => {
    model.revolve(profile, BELL, {}, 40);
    for (const [radius, y] of [
      [2.72, 0.08],
      [1.9, 1.9],
    ] as const) {
      model.ring(radius, 0.17, BELL_RIM, { y, tilt: Math.PI / 2 });
    }
    model.ball(0.55, BELL_RIM, { y: -0.2 });
    model.cylinder(0.3, 1, BELL_RIM, { y: 4.6 });
  });
  model.light(8, { y: 2.4, z: 5 }, '#ffc050', 1.3);
}
