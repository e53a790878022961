import { flowerBed } from '../../kit/garden.ts';
import { material } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { bench, streetLamp } from '../../kit/street.ts';
import { roundTree } from '../../kit/trees.ts';

/** A circle of benches below an old tree. */
export default function benches(model: Model): void {
  model.cylinder(6.8, 0.16, material('#e6d6b4', { pattern: 'slab', size: 0.8 }), {}, 40);
  model.cylinder(2.2, 0.4, material('#6d4a2f'), {}, 24);
  roundTree(model, { y: 0.2, scale: 1.15 }, '#7fb53a');
  for (let seat = 0; seat < 6; seat++) {
    model.at({ turn: (seat / 6) * 2 * Math.PI + 0.2 }, () => bench(model, { z: 4.4, scale: 1.35 }));
  }
  streetLamp(model, { x: 4.4, z: 4.4 });
  flowerBed(model, [3, 0.9], { x: -4.6, z: 4.6, turn: -Math.PI / 4 + Math.PI / 2 }, 14);
}
