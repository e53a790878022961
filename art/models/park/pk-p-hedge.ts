/*
 * Makes one straight hedge section on a cream strip, with two leafy crowns and a border of 26
 * flowers along the positive z side.
 */
import { hedge } from '../../kit/garden.ts';
import { cycle } from '../../kit/lists.ts';
import { CREAM, material } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { crown } from '../../kit/trees.ts';

const BLOSSOMS = ['#ff5f8a', '#ffd23f', '#ffffff', '#ff5f8a', '#a770e8'];

/** As long as its plot, so that several form a continuous hedge. */
export default function parkHedge(model: Model): void {
  const leaves = material('#4c9436', { pattern: 'leaf' });
  model.box([15.8, 0.4, 4.6], CREAM);
  // The scale doubles the span of 7.8 to 15.6, nearly the strip's 15.8.
  model.at({ scale: 2 }, () => hedge(model, [-3.9, 0], [3.9, 0], 1.7, 1.2));
  for (const x of [-4, 4]) crown(model, [[x, 4.6, 0, 1.5]], leaves, { leaf: 0.4, leaves: 40 });
  for (let flower = 0; flower < 26; flower++) {
    // Centred on 12.5, x runs from -7.5 to 7.5, while z alternates between 1.75 and 2.1 for a
    // zigzag.
    const [x, z] = [(flower - 12.5) * 0.6, 1.75 + (flower % 2) * 0.35];
    model.ball(0.34, leaves, { x, y: 0.5, z }, 0);
    model.ball(0.32, material(cycle(BLOSSOMS, flower)), { x, y: 0.95, z }, 1);
  }
}
