import { star } from '../../kit/emblems.ts';
import { GOLD, material } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { neonLetter, towardsTheViewer } from '../../kit/neon.ts';

/** Metres from the ground to the roof of the funfair, and from there to the wheel's axle. */
const ROOF = 8.6;
export const AXLE = 8.9;
export const RAIL = material('#2fa7c4', { gloss: 0.5 });
const BOARD = material('#4a1422', { glow: '#ff3a5c', strength: 0.3 });
const NEON = material('#ffe27a', { glow: '#ffd84a', strength: 3.2 });
const BULB = material('#fff2c8', { glow: '#ff9a50', strength: 2.4 });

const TEXT = 'RURO REDUR';
const [HEIGHT, STEP] = [2.5, 1.5];

/** The funfair's neon sign, and the wheel's supports. */
export default function neonSign(model: Model): void {
  model.lot = 0;
  facingTheViewer(model, () => {
    for (const x of [-3.2, 3.2]) model.bar([x, 0, 1.6], [0, AXLE, 1.1], 0.24, RAIL);
    star(model, 1.2, GOLD, { y: AXLE, z: 1.3 }, 0.3);
    const width = TEXT.length * STEP + 0.8;
    model.at({ y: 0.5, z: 2.4 }, () => {
      model.box([width + 0.5, HEIGHT + 1.5, 0.3], GOLD);
      model.box([width, HEIGHT + 1, 0.36], BOARD, { y: 0.25 });
      for (let bulb = 0; bulb <= 16; bulb++)
        for (const y of [0.12, HEIGHT + 1.38])
          model.ball(0.2, BULB, { x: (bulb / 16 - 0.5) * width, y, z: 0.2 }, 0);
      for (const [index, letter] of [...TEXT].entries())
        model.at({ x: (index - TEXT.length / 2 + 0.14) * STEP, y: 0.75, z: 0.35 }, () =>
          neonLetter(model, letter, HEIGHT, 0.19, NEON),
        );
    });
    model.light(8, { y: 2, z: 5 }, '#ffb050', 1.2);
  });
}

/** Draws on the roof, facing the viewer. */
export function facingTheViewer(model: Model, draw: () => void): void {
  towardsTheViewer(model, ROOF, draw);
}
