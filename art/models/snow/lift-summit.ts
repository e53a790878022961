import { litPaint } from '../../kit/funfair.ts';
import { material, STEEL, STONE, shaded } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { flag } from '../../kit/street.ts';
import { liftStation, RED } from './lift.ts';

/** The upper station on bare rock, with a flag, a telescope and a map of the runs. */
export default function summitStation(model: Model): void {
  model.cylinder([7.8, 7.2], 0.9, shaded(STONE, 0.85), {}, 9);
  for (let rock = 0; rock < 14; rock++) {
    const angle = rock * 2.4;
    model.ball(
      0.8 + model.random(),
      shaded(STONE, 0.7 + 0.25 * model.random()),
      { x: 7 * Math.cos(angle), y: 0.3, z: 7 * Math.sin(angle) },
      0,
    );
  }
  liftStation(model, 1, material('#b3a894', { pattern: 'stone', size: 0.7 }), { z: -1 });
  flag(model, 9, '#e8413c', { x: 6.6, y: 0.8, z: -6, scale: 1.5 });
  model.at({ x: 6, y: 0.9, z: 6, turn: Math.PI / 4, scale: 0.8 }, () => {
    for (const x of [-1.7, 1.7]) model.box([0.3, 4, 0.3], RED, { x });
    model.box([3.8, 2.4, 0.24], litPaint('#cfe8f8', 0.9), { y: 1.5 });
    for (const [x, color] of [
      [-1, '#2f7fd0'],
      [0, '#e0392c'],
      [1, '#2a2a30'],
    ] as const)
      model.bar([x * 0.4, 3.6, 0.16], [x, 1.8, 0.16], 0.14, material(color), 5);
    model.light(6, { y: 3, z: 2 }, '#ffd9a0', 1);
  });
  model.at({ x: -4.6, y: 0.9, z: 6.2 }, () => {
    model.cylinder([0.5, 0.2], 2, STEEL, {}, 10);
    model.bar([-0.8, 2.2, -0.4], [1, 2.7, 0.5], 0.36, material('#2f7fd0', { gloss: 0.5 }), 12);
  });
}
