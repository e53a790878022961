import { hedgedLawn, planter } from './garden.ts';
import { material } from './material.ts';
import type { Model } from './model.ts';
import { bench, paving, streetLamp } from './street.ts';
import { cypress, roundTree } from './trees.ts';

const SLABS = material('#d8cbb2', { pattern: 'slab', size: 1.3 });

/** The ground of a landmark on 3 × 3 plots, with trees at the far corners, and lamps and benches along both streets. */
export function square(model: Model, slabs = SLABS): void {
  paving(model, [47.4, 47.4], slabs);
  for (const side of [-1, 1]) {
    roundTree(model, { x: side * 21.4, z: side * -21.4, scale: 0.8 });
    for (const along of [-13, 0, 13]) {
      const [x, z] = side < 0 ? [along, 22.6] : [22.6, along];
      streetLamp(model, { x, z }, 4.4);
      const turn = side < 0 ? 0 : Math.PI / 2;
      bench(model, { x: x + (side < 0 ? 3 : 0), z: z + (side < 0 ? 0 : 3), turn });
    }
  }
  planter(model, { x: 22.4, z: 22.4, scale: 1.2 });
}

/** Two gardens, left and right of the entrance. */
export function frontGardens(model: Model, z: number, [width, depth]: readonly [number, number]): void {
  for (const side of [-1, 1]) {
    const x = side * (19.6 - width / 2);
    hedgedLawn(model, [width, depth], { x, z });
    roundTree(model, { x: x + side * width * 0.22, z: z - depth * 0.12, scale: 0.75 });
    cypress(model, { x: x - side * width * 0.28, z: z - depth * 0.1, scale: 0.8 });
  }
}
