import { PARK_SIDE } from '../../../../../records/worlds/zire-vivi/ground.ts';
import type { StaticObject } from '../../../../map/buildings/static-objects.ts';
import { spr } from '../../../../map/pictures/sprite-drawing.ts';
import { gNoise, hsh } from '../../../../map/plots/hash.ts';
import { tree } from '../../../../map/shapes/trees.ts';
import { SURROUNDING_CELLS } from '../around.ts';
import { isWooded } from '../land/woodland.ts';
import { objectAt } from '../places.ts';

export function wildTrees(): StaticObject[] {
  const side = PARK_SIDE + 2 * SURROUNDING_CELLS;
  return Array.from({ length: side * side }, (_, cell) => {
    const [u, v] = [Math.floor(cell / side) - SURROUNDING_CELLS, (cell % side) - SURROUNDING_CELLS];
    return isWooded(u, v) ? treesAt(u, v) : [];
  }).flat();
}

function treesAt(u: number, v: number): StaticObject[] {
  const h = hsh(u + 90, v + 90);
  const outside = Math.max(-u, -v, u - PARK_SIDE + 1, v - PARK_SIDE + 1);
  if (h % 10 < 2 + 1.4 * Math.max(0, outside)) return [];
  const place = (index: number) =>
    [u + (hsh(u + index, 3 * v) % 70) / 100 - 0.35, v + (hsh(5 * u, v + index) % 70) / 100 - 0.35] as const;
  const isPine = gNoise(u + 70, v + 20) > 0.6;
  const code = isPine ? 't_pine' : h % 3 ? 't_round' : 'tree';
  return Array.from({ length: 1 + (h % 2) }, (_, index) =>
    objectAt(
      place(7 * index),
      (surface, x, y) => {
        const size = 0.85 + 0.07 * ((h + index) % 5);
        if (!spr(surface, code, x, y, size)) tree(surface, x, y, Number(isPine), size);
      },
      { wide: 24, tall: 60 },
    ),
  );
}
