/*
 * Hooks into two drawing steps: asphalt goes over a plot's finished ground, and an item's code may
 * be exchanged just before it is drawn.
 */
import { LAND } from '../../../records/plots.ts';
import { tileAt } from '../engine/grid.ts';
import { groundTile } from '../engine/ground-tiles.ts';
import { sizeOf } from '../engine/large-buildings.ts';
import { diamond } from '../engine/plot-shape.ts';
import { drawItem } from '../engine/shapes/items.ts';
import { SPR } from '../engine/sprites.ts';
import { ZEZO } from '../engine/state.ts';

/** Big buildings stand on asphalt. One without a picture of its own looks like a supermarket. */
export function install() {
  groundTile.after('big buildings', (surface, x, y, sx, sy) => {
    const tile = x < LAND ? tileAt(x, y) : null;
    // A 'big_part' plot passes whatever sizeOf gives, while 'cr_house' items keep their ground at
    // any size.
    if (!tile || (tile.item !== 'big_part' && sizeOf(tile) === 1) || tile.item?.startsWith('cr_house'))
      return;
    diamond(surface, sx, sy, 1.004);
    surface.fillStyle = 'rgb(96,98,104)';
    surface.fill();
    surface.strokeStyle = 'rgba(255,255,255,.07)';
    surface.lineWidth = 0.8;
    surface.stroke();
  });
  drawItem.wrap('big buildings', (draw) => (surface, code, x, y) => {
    // Nothing is exchanged until SPR.ok is true, and a code unknown to byCode counts as size 1.
    const isMissing = SPR.ok && !SPR.m.has(code) && (ZEZO.byCode[code]?.size ?? 1) > 1;
    draw(surface, isMissing ? 'supermarket' : code, x, y);
  });
}
