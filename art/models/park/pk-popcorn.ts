import { ringOf } from '../../kit/glass.ts';
import { cartKiosk } from '../../kit/kiosk.ts';
import { cycle } from '../../kit/lists.ts';
import { material, WHITE } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';

const RED = material('#e0322c');
const CORN = ['#fff3c4', '#ffe28a', '#fffaf0'].map((color) =>
  material(color, { glow: '#ffd27a', strength: 0.2 }),
);

/** A striped bucket that overflows, on a cart with golden wheels. */
export default function popcornCart(model: Model): void {
  cartKiosk(model, RED, '#e0322c', () => {
    const stripes = 16;
    const [low, high] = [ringOf(stripes, 1.9, 0), ringOf(stripes, 2.8, 4.2)];
    for (const [stripe, a] of low.entries()) {
      const [b, c] = [cycle(low, stripe + 1), cycle(high, stripe + 1)];
      model.quad(a, b, c, cycle(high, stripe), stripe % 2 ? WHITE : RED);
    }
    for (let flake = 0; flake < 90; flake++) {
      const [angle, reach] = [flake * 2.4, Math.sqrt(flake / 90) * 2.9];
      const y = 4.1 + 1.9 * (1 - (reach / 3) ** 2);
      drawFlake(model, { x: reach * Math.cos(angle), y, z: reach * Math.sin(angle) });
    }
    for (const [x, z] of [
      [3, 1.6],
      [2.4, 2.2],
      [-1.6, 2.3],
    ] as const)
      drawFlake(model, { x, y: 0.3, z });
  });
}

function drawFlake(model: Model, place: Placement): void {
  model.at(place, () => {
    for (let part = 0; part < 3; part++)
      model.ball(
        0.36,
        cycle(CORN, part),
        { x: model.random() * 0.5, y: model.random() * 0.4, z: model.random() * 0.5 },
        1,
      );
  });
}
