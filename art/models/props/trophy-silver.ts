/*
 * Sets a banded ball on a silver foot on the shared stage, with a fan of six flat feathers on
 * either side.
 */
import { material } from '../../kit/material.ts';
import type { Model, Point } from '../../kit/model.ts';
import { stage } from './trophy.ts';

const SILVER = material('#d5dee8', { gloss: 0.95, glow: '#b8d4f0', strength: 0.28 });

/** Two silver wings that carry a ball. */
export default function silverTrophy(model: Model): void {
  const y = stage(model, '#d8ecff');
  model.at({ y, turn: Math.PI / 4 }, () => {
    model.revolve(
      [
        [1.6, 0],
        [1.5, 0.5],
        [0.5, 0.9],
        [0.42, 2.2],
        [0.9, 2.6],
        [0.01, 2.7],
      ],
      SILVER,
    );
    model.ball(1.6, SILVER, { y: 4.4 });
    model.ring(1.65, 0.14, material('#8fa8c0', { gloss: 0.8 }), { y: 4.4, tilt: 1.2 });
    for (const side of [-1, 1]) {
      for (let feather = 0; feather < 6; feather++) {
        // Higher feathers are steeper and shorter: the first ends at about x 5.35, y 3.86, the
        // last at about x 1.78, y 6.68, before the side's sign is applied.
        const angle = 0.15 + feather * 0.22;
        const length = 4.6 - feather * 0.3;
        const tip: Point = [side * (0.8 + length * Math.cos(angle)), 3 + length * Math.sin(angle) * 1.25, 0];
        model.bar([side * 0.7, 2.9 + feather * 0.2, 0], tip, [0.46, 0.12], SILVER, 8);
      }
    }
  });
}
