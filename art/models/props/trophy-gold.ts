/*
 * Turns a cup from one profile on top of the shared stage, then adds two handles and a glowing
 * star. The profile climbs the outside to 6.8 and comes back down the inside.
 */
import { star } from '../../kit/emblems.ts';
import { material } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { stage } from './trophy.ts';

const GOLD = material('#f7b92f', { gloss: 0.95, glow: '#ffab2a', strength: 0.32 });

/** A golden cup with two handles. */
export default function goldTrophy(model: Model): void {
  const y = stage(model, '#ffd060');
  model.at({ y, turn: Math.PI / 4 }, () => {
    const cup = [
      [1.7, 0],
      [1.6, 0.5],
      [0.5, 0.9],
      [0.4, 2],
      [1.2, 2.6],
      [2.2, 3.8],
      [2.6, 5.4],
      [2.75, 6.8],
      [2.5, 6.8],
      [2.2, 5.6],
      [0.01, 4],
    ] as const;
    model.revolve(cup, GOLD, {}, 40);
    // Handles are full rings centred near the cup's wall, so their inner halves disappear inside
    // it.
    for (const side of [-1, 1])
      model.at({ x: side * 2.7, y: 5, scale: [0.8, 1.15, 1] }, () => model.ring(1.3, 0.26, GOLD));
    star(
      model,
      1.15,
      material('#fff3c0', { gloss: 0.8, glow: '#ffe08a', strength: 1.2 }),
      { y: 5, z: 2.5, tilt: -0.1 },
      0.4,
    );
  });
}
