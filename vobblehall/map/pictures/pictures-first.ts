import { clockNow } from '../clock.ts';
import { litc } from '../light/colours.ts';
import { cCol } from '../plots/identity.ts';
import { IH } from '../shapes/bulk.ts';
import { drawItem } from '../shapes/items.ts';
import { lamp } from '../shapes/lamp.ts';
import { drawExchange, drawHQ } from '../shapes/landmarks.ts';
import { bar, type Surface } from '../shapes/paint.ts';
import { tree } from '../shapes/trees.ts';
import { spr } from './sprite-drawing.ts';

const TREES = ['t_round', 't_pine', 't_bush'];
/** Trees of every size would each need a picture of their own on the screen. */
const SIZES = 12;

/** Draws what has a picture from it; the shapes stand in until it has arrived. */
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

/** A clan's flag in the wind, on a roof. */
function drawFlag(surface: Surface, x: number, y: number, tag: string) {
  const top = y - 22;
  bar(surface, litc([60, 60, 66], 1), x - 1, top, 2, 22);
  surface.fillStyle = cCol(tag, 58);
  surface.beginPath();
  surface.moveTo(x + 1, top);
  surface.quadraticCurveTo(x + 8, top + 3 + 2 * Math.sin(clockNow() / 300), x + 16, top + 5);
  surface.lineTo(x + 1, top + 11);
  surface.fill();
}
