import { drawItem } from './shapes/items.ts';
import { lamp } from './shapes/lamp.ts';
import { drawExchange } from './shapes/landmarks.ts';
import { tree } from './shapes/trees.ts';
import { spr } from './sprite-drawing.ts';

const TREES = ['t_round', 't_pine', 't_bush'];

/** Draws what has a picture from it; the shapes stand in until it has arrived. */
export function install() {
  tree.wrap('picture', (shape) => (surface, x, y, kind = 0, scale = 1) => {
    if (!spr(surface, TREES[kind] ?? 't_round', x, y, 0.8 * scale)) shape(surface, x, y, kind, scale);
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
}
