import type { PlotTile } from '../../../../records/city.ts';
import { isReserved } from '../../../../records/reserved-land.ts';
import { isIslandBeach, isIslandPath } from '../../../../records/worlds/island.ts';
import { drawTile } from '../../../map/buildings/buildings.ts';
import type { StaticObject } from '../../../map/buildings/static-objects.ts';
import { CUR } from '../../../map/light/light.ts';
import { attemptEach } from '../../../map/pictures/attempt.ts';
import { spr } from '../../../map/pictures/sprite-drawing.ts';
import { TH, TW, tileAt } from '../../../map/plots/grid.ts';
import { hsh } from '../../../map/plots/hash.ts';
import { v3Mine } from '../../../map/plots/identity.ts';
import { type Surface, spot } from '../../../map/shapes/paint.ts';
import { diamond } from '../../../map/shapes/plot-shape.ts';
import { tree } from '../../../map/shapes/trees.ts';
import { ZEZO } from '../../../map/state.ts';
import type { View } from '../../../map/view/view.ts';
import { v4Umbrella } from '../city/districts/special-districts.ts';
import { byDepth } from '../rotatable-grid.ts';
import { islandPlots } from './shore.ts';
import { drawTorch, torches } from './torches.ts';

/** An object that is sorted by depth among the others. */
export type Upright = Pick<StaticObject, 'depth' | 'draw'>;

/** The height of the tallest buildings, in world pixels. */
const MAX_HEIGHT = 230;

export function drawBorders(surface: Surface, view: View) {
  for (const { x, y, sx, sy } of visiblePlots(view)) {
    const tile = tileAt(x, y);
    if (tile)
      outline(surface, sx, sy, 0.94, v3Mine(tile) ? 'rgba(232,65,66,.9)' : 'rgba(255,255,255,.5)', 1.2);
    if (ZEZO.sel?.x === x && ZEZO.sel.y === y) outline(surface, sx, sy, 1, '#f5c542', 2);
  }
}

function outline(surface: Surface, sx: number, sy: number, size: number, colour: string, width: number) {
  diamond(surface, sx, sy, size);
  surface.strokeStyle = colour;
  surface.lineWidth = width;
  surface.stroke();
}

function visiblePlots({ left, top, right, bottom }: View) {
  return islandPlots.filter(
    ({ sx, sy }) => sx > left - TW && sx < right + TW && sy > top - TH && sy < bottom + MAX_HEIGHT,
  );
}

export function standing(plots = islandPlots): StaticObject[] {
  return plots.flatMap(({ x, y, sx, sy }) => {
    const tile = tileAt(x, y);
    if (!tile?.item && !isWild(x, y)) return [];
    const draw = (surface: Surface) => standOn(surface, x, y, sx, sy, tile);
    return [{ depth: sy, x: sx, y: sy, wide: TW, tall: MAX_HEIGHT, ...(tile && { plot: tile }), draw }];
  });
}

export function drawUpright(surface: Surface, view: View, movers: Upright[]) {
  const all: Upright[] = [...standing(visiblePlots(view)), ...movers];
  for (const { sx, sy } of torches)
    if (sx > view.left && sx < view.right && sy > view.top && sy < view.bottom)
      all.push({ depth: sy, draw: (onto) => drawTorch(onto, sx, sy, view.seconds) });
  attemptEach(surface, 'something on Zare Vurez', all.sort(byDepth), ({ draw }) => draw(surface));
}

/** Whether there is something on an unowned plot: an umbrella, palms or a bush. */
function isWild(x: number, y: number) {
  if (tileAt(x, y) || isIslandPath(x, y) || isReserved(x, y)) return false;
  const h = hsh(x, y);
  return isIslandBeach(x, y) ? h < 170 : h < 420 || h % 11 === 0;
}

function standOn(surface: Surface, x: number, y: number, sx: number, sy: number, tile: PlotTile | null) {
  const h = hsh(x, y);
  if (tile) drawTile(surface, tile, sx, sy);
  else if (isIslandBeach(x, y)) v4Umbrella(surface, sx, sy, hsh(y, x));
  else if (h < 420) drawPalms(surface, x, y, sx, sy);
  else if (h % 11 === 0) tree(surface, sx, sy, 2, 0.9);
}

function drawPalms(surface: Surface, x: number, y: number, sx: number, sy: number) {
  const aside = (hsh(y, x) % 18) - 9;
  spot(surface, `rgba(0,30,0,${0.2 - 0.12 * CUR.night})`, sx + aside + 9, sy + 4, 13, 4.5);
  if (hsh(y, x) % 3 === 0) spr(surface, 't_palm', sx - aside - 8, sy - 5, 0.75);
  if (!spr(surface, hsh(y, x) % 2 ? 'palm' : 't_palm', sx + aside, sy + 3, 1)) tree(surface, sx, sy);
}
