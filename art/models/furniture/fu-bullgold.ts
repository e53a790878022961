import { bull } from '../../kit/bull.ts';
import { inRoom } from '../../kit/furnish.ts';
import { material, STONE, WHITE } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

const GOLD = material('#f7b92f', { gloss: 0.95, glow: '#ffab2a', strength: 0.3 });

/** A golden bull on a marble base. */
export default function goldenBull(model: Model): void {
  inRoom(model, () => {
    model.box([0.72, 0.08, 0.72], WHITE);
    model.box([0.6, 0.42, 0.6], STONE, { y: 0.08 });
    model.box([0.7, 0.07, 0.7], WHITE, { y: 0.5 });
    bull(model, GOLD, { x: -0.02, y: 0.56, scale: 0.17, turn: 0.5 });
  });
}
