import type { View } from '../../catalogue.ts';
import { GOLD } from '../../kit/material.ts';
import type { Model, Point } from '../../kit/model.ts';
import { aboveHips } from './player.ts';
import { chainOf } from './tops.ts';

/** A gold chain with a pendant. */
export default function lookChain(model: Model, view: View): void {
  const links = Array.from({ length: 9 }, (_, index): Point => {
    const share = index / 4 - 1;
    return [0.15 - 0.07 * share ** 2, 0.34 + 0.14 * share ** 2, 0.095 * share];
  });
  aboveHips(model, view, () => {
    chainOf(links, (from, to) => model.bar(from, to, 0.017, GOLD));
    model.ball(0.034, GOLD, { x: 0.16, y: 0.32 });
  });
}
