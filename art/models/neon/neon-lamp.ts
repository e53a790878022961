/*
 * Puts a glowing bow on a dark post, in a colour chosen by the part number.
 */
import type { View } from '../../catalogue.ts';
import { cycle } from '../../kit/lists.ts';
import { DARK } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { gas } from './night.ts';

const COLORS = ['#ff5fd0', '#3fe8ff'];

/** A lit arch over the pavement. */
export default function neonLamp(model: Model, { part }: View): void {
  const color = cycle(COLORS, Number(part));
  model.lot = 9;
  model.cylinder([0.5, 0.4], 0.8, DARK, {}, 10);
  model.bar([0, 0, 0], [0, 9, 0], [0.24, 0.18], DARK);
  // The angle runs from 0 to 135 degrees, so the bow starts exactly at the post's top, (0, 9),
  // peaks at (1.8, 10.8) and ends near (3.07, 10.27). Seven points make six bars.
  const bow = Array.from({ length: 7 }, (_, step) => {
    const angle = (step / 6) * Math.PI * 0.75;
    return [1.8 - 1.8 * Math.cos(angle), 9 + 1.8 * Math.sin(angle), 0] as const;
  });
  for (const [step, from] of bow.slice(0, -1).entries())
    model.bar(from, bow[step + 1] ?? from, 0.3, gas(color, 3), 8);
  model.light(15, { x: 2, y: 6.4 }, color, 1.7);
}
