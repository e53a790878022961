import type { View } from '../../catalogue.ts';
import { star } from '../../kit/emblems.ts';
import { DARK, GOLD, material } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { neonLetter, towardsTheViewer } from '../../kit/neon.ts';

/** Height of the hotel's roof in metres. */
export const ROOF = 59.5;
const NAME = ['KORL', 'HOTEL'];
const [HEIGHT, STEP, ROW] = [3, 2.05, 3.7];
const [WIDTH, FOOT] = [11, 1.2];
const LAMP = FOOT + 2 * ROW + 7.5;

const BOARD = material('#2c0f18', { glow: '#ff3a5c', strength: 0.06 });
const BULB = material('#fff2c8', { glow: '#ff9a50', strength: 2.2 });
const LIT = material('#fff0d8', { glow: '#ff5a4a', strength: 3.4 });
const UNLIT = material('#fff0d8', { glow: '#ff5a4a', strength: 0.12 });

/** The letters of the hotel's name, and a lamp above them. The view's part is the number of lit letters. */
export default function hotelNeon(model: Model, { part }: View): void {
  const lit = Number(part);
  model.lot = 0;
  towardsTheViewer(model, ROOF, () => {
    let count = 0;
    for (const [row, word] of NAME.entries())
      for (const [index, letter] of [...word].entries()) {
        const x = (index - word.length / 2) * STEP + 0.36;
        const gas = count++ < lit ? LIT : UNLIT;
        model.at({ x, y: FOOT + 0.6 + (1 - row) * ROW, z: 0.5 }, () =>
          neonLetter(model, letter, HEIGHT, 0.25, gas),
        );
      }
    const strength = lit % 2 ? 4 : 0.2;
    model.ball(0.42, material('#e8382c', { glow: '#ff3020', strength }), { y: LAMP }, 1);
  });
}

/** The board behind the letters. It is part of the tower's picture. */
export function neonBoard(model: Model, { turn }: View): void {
  const height = 2 * ROW + 0.5;
  const draw = () => {
    for (const x of [-WIDTH / 3, 0, WIDTH / 3]) model.box([0.35, FOOT, 0.35], DARK, { x });
    model.box([WIDTH + 0.8, height + 0.8, 0.4], GOLD, { y: FOOT - 0.4 });
    model.box([WIDTH, height, 0.5], BOARD, { y: FOOT });
    for (let bulb = 0; bulb <= 14; bulb++)
      for (const y of [FOOT - 0.2, FOOT + height + 0.2])
        model.ball(0.21, BULB, { x: (bulb / 14 - 0.5) * WIDTH, y, z: 0.25 }, 0);
    star(model, 1.7, GOLD, { y: FOOT + height + 1.7 }, 0.4);
    model.cylinder([0.2, 0.1], LAMP - FOOT - height, DARK, { y: FOOT + height, z: -0.5 }, 6);
    model.light(10, { y: 2, z: 5 }, '#ff6a50', 0.6);
  };
  model.at({ turn: (turn * Math.PI) / 2 }, () => towardsTheViewer(model, ROOF, draw));
}
