/*
 * Strings 25 bunches of four balloons along an arch between two white feet. A round's number
 * decides its place on the curve, its quarter or eighth offset and its colours; only the balloon
 * size is random.
 */
import { litPaint } from '../../kit/funfair.ts';
import { cycle } from '../../kit/lists.ts';
import { WHITE } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

const RAINBOW = ['#f0413f', '#ff9a2e', '#ffd93a', '#5fc85a', '#3f9fe8', '#8f5fe0', '#ff7fb5'].map((color) =>
  litPaint(color, 0.45),
);
const ROUNDS = 24;

/** Bunches of four balloons, high enough to walk through. */
export default function balloonArch(model: Model): void {
  for (const x of [-6, 6]) model.cylinder([1.6, 1.3], 0.7, WHITE, { x }, 24);
  for (let round = 0; round <= ROUNDS; round++) {
    // Runs from 0 to pi inclusive: x goes from -6 to 6 and the top, at round 12, is 12.9 high. The
    // power of 0.8 makes the flanks steeper than a plain sine.
    const angle = (round / ROUNDS) * Math.PI;
    const place = {
      x: -6 * Math.cos(angle),
      y: 1.4 + 11.5 * Math.sin(angle) ** 0.8,
      roll: Math.PI / 2 - angle,
    };
    model.at(place, () => {
      for (let balloon = 0; balloon < 4; balloon++) {
        // Odd rounds turn by 45 degrees, so their balloons fall into the gaps of their neighbours.
        const around = balloon * (Math.PI / 2) + (round % 2) * (Math.PI / 4);
        const size = 0.86 + 0.12 * model.random();
        model.ball(
          size,
          cycle(RAINBOW, Math.floor(round / 2) + (balloon % 2)),
          { x: 0.8 * Math.cos(around), z: 0.8 * Math.sin(around) },
          2,
        );
      }
    });
  }
  for (const x of [-4, 4]) model.light(8, { x, y: 4, z: 3 }, '#ffc890', 1.2);
}
