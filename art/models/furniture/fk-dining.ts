/*
 * Sets a long table on crossed legs between two benches and lays it with a cloth, plates and food.
 * Heights build on each other: the wood ends at 0.79 and the cloth at 0.8.
 */
import { inRoom } from '../../kit/furnish.ts';
import { material, painted, shaded, WHITE, WOOD } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

/** A long table with benches, bread and cheese. */
export default function longTable(model: Model): void {
  inRoom(model, () => {
    for (const z of [-0.72, 0.72]) {
      // Each leg starts on one side and ends on the other, so the pair crosses at a height of
      // about 0.45.
      for (const side of [-1, 1]) model.bar([side * 0.34, 0, z], [-side * 0.2, 0.72, z], 0.045, WOOD);
    }
    model.bar([0, 0.34, -0.72], [0, 0.34, 0.72], 0.035, WOOD);
    model.box([0.84, 0.07, 1.9], painted(material('#c08a52', { pattern: 'plank', size: 0.17 })), { y: 0.72 });
    for (const x of [-0.68, 0.68]) {
      model.box([0.28, 0.06, 1.7], shaded(WOOD, 1.15), { x, y: 0.42 });
      for (const z of [-0.66, 0.66]) model.box([0.22, 0.42, 0.06], WOOD, { x, z });
    }
    // The cloth is 0.02 longer than the table, so its ends show just beyond the wood instead of
    // lying flush with it.
    model.box([0.36, 0.01, 1.92], material('#c9503a'), { y: 0.79 });
    for (const [x, z] of [
      [-0.27, -0.5],
      [0.27, -0.5],
      [-0.27, 0.5],
      [0.27, 0.5],
    ] as const) {
      // The plates stand on the wood but reach 0.03 over the cloth. At 0.015 thick they still rise
      // above its 0.01.
      model.cylinder(0.12, 0.015, WHITE, { x, y: 0.79, z }, 20);
    }
    model.cushion([0.16, 0.13, 0.4], material('#d8953f'), { y: 0.8, z: -0.15, turn: 0.3 }, 0.06);
    model.cylinder(0.13, 0.09, material('#ffd24a'), { y: 0.8, z: 0.3 }, 20);
    model.cylinder([0.05, 0.07], 0.17, material('#3f7f8c', { gloss: 0.5 }), { y: 0.8, z: 0.62 }, 12);
  });
}
