import { CN, LAND, RIVER_Y } from '../../../records/plots.ts';
import { slot } from '../../core/slot.ts';
import type { Bounds } from '../pictures/chunk-grid.ts';
import { hsh } from '../plots/hash.ts';
import type { Surface } from '../shapes/paint.ts';
import { tree } from '../shapes/trees.ts';
import { GPx, GPy, GR, RD } from '../view/projection.ts';

type Tree = readonly [x: number, y: number, kind: number, scale: number];

/** World pixels. */
const MAX_HEIGHT = 60;
const EVERYWHERE: Bounds = {
  left: Number.NEGATIVE_INFINITY,
  top: Number.NEGATIVE_INFINITY,
  right: Number.POSITIVE_INFINITY,
  bottom: Number.POSITIVE_INFINITY,
};

let forest = { turn: -1, behind: [] as Tree[], before: [] as Tree[] };

/** Whether a place has no trees, such as for a road. */
export const isClearing = slot((_x: number, _y: number) => false);

/** Draws the trees around the main city, behind or in front of it. */
export function standForest(surface: Surface, side: 'behind' | 'before', part = EVERYWHERE) {
  if (forest.turn !== GR.r) forest = plant();
  for (const [x, y, kind, scale] of forest[side])
    if (x >= part.left && x <= part.right && y >= part.top && y <= part.bottom + MAX_HEIGHT)
      tree(surface, x, y, kind, scale);
}

function plant() {
  const rows: { depth: number; side: 'behind' | 'before'; tree: Tree }[] = [];
  for (let x = -10; x < LAND - 1; x++)
    for (let y = -6; y <= CN + 5; y++) {
      const h = hsh(x + 100, y + 100);
      if (h > 560 || isCity(x, y) || isHighway(x) || isCorner(x, y) || y === RIVER_Y || isClearing(x, y))
        continue;
      const depth = RD(x, y);
      const side = depth < RD(within(x), within(y)) ? 'behind' : 'before';
      const place = [GPx(x, y) + (h % 24) - 12, GPy(x, y) + (h % 10) - 5] as const;
      rows.push({ depth, side, tree: [...place, h % 2, 1 + (h % 40) / 100] });
    }
  rows.sort((one, other) => one.depth - other.depth);
  const treesAt = (wantedSide: string) =>
    rows.flatMap(({ side, tree }) => (side === wantedSide ? [tree] : []));
  return { turn: GR.r, behind: treesAt('behind'), before: treesAt('before') };
}

function isCity(x: number, y: number) {
  return x >= 0 && y >= 0 && y < CN;
}

function isHighway(x: number) {
  return x >= -5 && x < 0;
}

/** These trees would lie outside of the picture that is shown when zoomed out. */
function isCorner(x: number, y: number) {
  return x + y < 0 || y - x >= CN;
}

function within(coordinate: number) {
  return Math.max(0, Math.min(CN - 1, coordinate));
}
