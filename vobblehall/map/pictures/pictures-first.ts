import { IH } from '../shapes/bulk.ts';
import { drawItem } from '../shapes/items.ts';
import { lamp } from '../shapes/lamp.ts';
import { drawExchange, drawFlag, drawHQ } from '../shapes/landmarks.ts';
import { tree } from '../shapes/trees.ts';
import { spr } from './sprite-drawing.ts';

const TREES = ['t_round', 't_pine', 't_bush'];
/** Rounds the sizes of trees, as each needs a cached copy. */
const SIZES = 12;

/** Replaces shapes by sprites once these are loaded. */
export function install() {
  tree.wrap('picture', (shape) => (surface, x, y, kind = 0, scale = 1) => {
    const size = Math.round(0.8 * scale * SIZES) / SIZES;
    if (!spr(surface, TREES[kind] ?? 't_round', x, y, size)) shape(surface, x, y, kind, scale);
  });
  lamp.wrap('picture', (shape) => (surface, x, y) => {
    if (!spr(surface, 'lamp', x, y)) shape(surface, x, y);
  });
  drawItem.wrap('picture', (shape) => (surface, code, x, y) => {
    if (!spr(surface, code, x, y)) shape(surface, code, x, y);
  });
  drawExchange.wrap('picture', (shape) => (surface, x, y) => {
    if (!spr(surface, 'nyse', x, y)) shape(surface, x, y);
  });
  drawHQ.wrap('picture', (shape) => (surface, x, y, level, tag) => {
    const code = level <= 1 ? 'hq1' : level <= 3 ? 'hq2' : 'hq3';
    if (spr(surface, code, x, y)) drawFlag(surface, x - 2, y - (IH.get(code) ?? 0), tag);
    else shape(surface, x, y, level, tag);
  });
}
