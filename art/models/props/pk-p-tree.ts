/*
 * Puts a round tree in a red tub and hangs twelve lanterns in a circle of radius 3.5 around its
 * crown.
 */
import { cycle } from '../../kit/lists.ts';
import { material, WHITE } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { roundTree } from '../../kit/trees.ts';

/** A tree in a tub, with lanterns. */
export default function parkTree(model: Model): void {
  model.lot = 4;
  model.cylinder([1.9, 2.3], 1.5, material('#d8433a'), {}, 12);
  model.cylinder(2.5, 0.3, WHITE, { y: 1.5 }, 12);
  roundTree(model, { y: 1.2, scale: 1.25 }, '#4fa83f');
  for (let lantern = 0; lantern < 12; lantern++) {
    const angle = (lantern / 12) * 2 * Math.PI;
    const color = cycle(['#ffcf5a', '#ff7f8a', '#7fe0ff'], lantern);
    // Height and colour both repeat after three lanterns, at 5.2, 6.1 and 7.0, so one colour keeps
    // to one height.
    const place = { x: 3.5 * Math.sin(angle), y: 5.2 + (lantern % 3) * 0.9, z: 3.5 * Math.cos(angle) };
    model.ball(0.34, material(color, { glow: color, strength: 2.2 }), place, 1);
  }
}
