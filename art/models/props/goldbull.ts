/*
 * Sets a glowing golden bull on a three-step plinth in a paved square. Hedges frame two opposite
 * corners, while flower beds, lamps and a bench line the remaining edges.
 */
import { bull } from '../../kit/bull.ts';
import { flowerBed, hedge } from '../../kit/garden.ts';
import { material, STONE, WHITE } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { bench, paving, streetLamp } from '../../kit/street.ts';

export default function goldenBull(model: Model): void {
  const gold = material('#f7b92f', { gloss: 0.95, glow: '#ffab2a', strength: 0.3 });
  paving(model, [15.6, 15.6]);
  model.box([9.4, 0.5, 6.6], WHITE, { y: 0.16, turn: Math.PI / 4 });
  // Each level starts at or just under the top of the one below; the last ends at 2.5, where the
  // bull stands.
  model.box([8.4, 1.6, 5.4], STONE, { y: 0.6, turn: Math.PI / 4 });
  model.box([8.8, 0.3, 5.8], WHITE, { y: 2.2, turn: Math.PI / 4 });
  bull(model, gold, { y: 2.5, turn: Math.PI / 4 - Math.PI / 2 + 0.75, scale: 1.75 });
  // The sign mirrors an L of two hedges between corners (7, -7) and (-7, 7).
  for (const side of [-1, 1]) {
    hedge(model, [side * 7, -side * 7], [side * 7, -side * 2.4], 0.9, 0.8);
    hedge(model, [side * 7, -side * 7], [side * 2.4, -side * 7], 0.9, 0.8);
  }
  flowerBed(model, [3.4, 1.1], { x: -3.4, z: 6.8 }, 18);
  flowerBed(model, [1.1, 3.4], { x: 6.8, z: -3.4 }, 18);
  streetLamp(model, { x: 1.8, z: 7 });
  streetLamp(model, { x: 7, z: 1.8 });
  bench(model, { x: 4.6, z: 7 });
  model.light(9, { x: 3, y: 5, z: 6 }, '#ffc24a', 1.1);
  model.light(9, { x: 6, y: 5, z: 3 }, '#ffc24a', 1.1);
}
