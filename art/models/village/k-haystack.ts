/*
 * Covers a dark revolved core with 620 straw tufts, then adds the pole tip and a leaning ladder.
 */
import { material, shaded, WOOD } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

const STRAW = material('#e8bf52');

/** A tall stack with a pole through it and a ladder. */
export default function haystack(model: Model): void {
  model.lot = 6;
  model.revolve(
    [
      [3.5, 0],
      [3.9, 1.4],
      [3.4, 3.4],
      [1.7, 5.6],
      [0.2, 7],
    ],
    shaded(STRAW, 0.75),
    {},
    20,
  );
  // Steps of 2.4 radians keep the tufts from lining up in columns as they climb.
  for (let tuft = 0; tuft < 620; tuft++) {
    const part = tuft / 620;
    // Stays just outside the core: halfway up, at y 3.45, this gives about 3.64 where the core is
    // about 3.36 wide.
    const radius = part < 0.35 ? 3.5 + part * 1.2 : 4.1 * (1 - ((part - 0.35) / 0.65) ** 1.3) + 0.15;
    const at = {
      x: radius * Math.cos(tuft * 2.4),
      y: part * 6.9,
      z: radius * Math.sin(tuft * 2.4),
      turn: -tuft * 2.4,
    };
    const paint = shaded(STRAW, 0.65 + 0.6 * model.random());
    model.at({ ...at, roll: 0.35 + 0.3 * part }, () => model.box([0.14, 1.2, 0.17], paint, { y: -0.6 }));
  }
  model.bar([0, 6, 0], [0, 8.4, 0], 0.14, WOOD, 6);
  model.at({ turn: Math.PI / 4 }, () => {
    for (const x of [-0.6, 0.6]) model.bar([x, 0, 5.2], [x, 5.4, 2.3], 0.12, WOOD, 6);
    // The rails come in 2.9 over a height of 5.4, so each 0.68 step up moves a rung in by 0.365.
    for (let rung = 1; rung < 8; rung++)
      model.bar(
        [-0.6, rung * 0.68, 5.2 - rung * 0.365],
        [0.6, rung * 0.68, 5.2 - rung * 0.365],
        0.09,
        WOOD,
        5,
      );
  });
}
