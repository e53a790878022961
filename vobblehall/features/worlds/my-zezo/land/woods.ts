import type { StaticObject } from '../../../../map/buildings/static-objects.ts';
import { spr } from '../../../../map/pictures/sprite-drawing.ts';
import { gNoise, hsh } from '../../../../map/plots/hash.ts';
import { tree } from '../../../../map/shapes/trees.ts';
import { land } from '../places.ts';
import { SURROUNDING_TILES } from '../state.ts';

/** Tiles beside the land without trees. */
const CLEARING_WIDTH = 1;

/** The distance from the land in tiles. 0 or less on it. */
function outside(x: number, y: number) {
  const last = land().size - 1;
  return Math.max(-x, -y, x - last, y - last);
}

function isWooded(x: number, y: number) {
  return outside(x, y) > CLEARING_WIDTH && gNoise(1.5 * x + 40, 1.5 * y) > 0.3;
}

/** How dark the ground below trees is. Fades towards the edge of the map, where the land continues. */
export function shadeOfWoods(x: number, y: number) {
  return isWooded(x, y) ? 0.16 * Math.min(1, (SURROUNDING_TILES - outside(x, y)) / 3) : 0;
}

export function wildTrees(): StaticObject[] {
  const side = land().size + 2 * SURROUNDING_TILES;
  return Array.from({ length: side * side }, (_, tile) => {
    const [x, y] = [Math.floor(tile / side) - SURROUNDING_TILES, (tile % side) - SURROUNDING_TILES];
    return isWooded(x, y) ? treesAt(x, y) : [];
  }).flat();
}

function treesAt(x: number, y: number): StaticObject[] {
  const h = hsh(x + 90, y + 90);
  const isPine = gNoise(x + 70, y + 20) > 0.6;
  const code = isPine ? 't_pine' : h % 3 ? 't_round' : 'tree';
  return Array.from({ length: 1 + (h % 2) }, (_, index) => {
    const aside = (seed: number) => (hsh(x + 7 * index + seed, 3 * y + seed) % 70) / 100 - 0.35;
    const size = 0.85 + 0.07 * ((h + index) % 5);
    return land().objectAt(
      [x + aside(0), y + aside(5)],
      (surface, left, top) => {
        if (!spr(surface, code, left, top, size)) tree(surface, left, top, Number(isPine), size);
      },
      { wide: 24, tall: 60 },
    );
  });
}
