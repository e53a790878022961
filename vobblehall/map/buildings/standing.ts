import type { PlotTile } from '../../../records/city.ts';
import { blockOf, DT, isRoad, isShop, LAND } from '../../../records/plots.ts';
import { slot } from '../../core/slot.ts';
import { drawStreetLamp } from '../ground/street-lamps.ts';
import { litc } from '../light/colours.ts';
import { spr } from '../pictures/sprite-drawing.ts';
import { isPlaza, tileAt } from '../plots/grid.ts';
import { hsh } from '../plots/hash.ts';
import { cCol } from '../plots/identity.ts';
import { drawShape } from '../shapes/items.ts';
import { drawExchange, drawHQ } from '../shapes/landmarks.ts';
import { area, bar, type Surface } from '../shapes/paint.ts';
import { tree } from '../shapes/trees.ts';
import { ZEZO } from '../state.ts';
import { drawTile } from './buildings.ts';
import { type BuildingStrip, stripAt, withinColumns } from './large-buildings.ts';

/**
 * Draws what belongs to the map itself instead of an owner. Returns whether that replaces everything else on the plot.
 */
export const v4Stand = slot(
  (_surface: Surface, _x: number, _y: number, _sx: number, _sy: number, _tile: PlotTile | null) => false,
);

/** Identifies what the city shows on an unowned plot. Cached chunks are repainted when it changes. */
export const unownedContents = slot((_x: number, _y: number) => '');

/** Draws everything on a plot. (sx, sy) is its middle. */
export const standTile = slot((surface: Surface, x: number, y: number, sx: number, sy: number) => {
  const part = stripAt(x, y);
  const tile = tileAt(x, y);
  if (part === null || v4Stand(surface, x, y, sx, sy, tile)) return;
  if (part) drawStrip(surface, part, sx, sy);
  else if (isRoad(x, y)) drawStreetLamp(surface, x, y, sx, sy);
  else if (isPlaza(x, y)) drawSquare(surface, blockOf(x, y), sx, sy);
  else if (isShop(x, y)) drawShop(surface, sx, sy);
  else if (tile?.item) drawOwned(surface, tile, sx, sy);
  else if (tile) drawClaim(surface, tile, sx, sy);
  else if (x < LAND && blockOf(x, y) !== DT) drawWild(surface, x, y, sx, sy);
});

/** Draws the stock exchange, or the tower of the clan that owns the district. */
function drawSquare(surface: Surface, block: number, sx: number, sy: number) {
  const district = ZEZO.dist[block];
  if (block === DT) drawExchange(surface, sx, sy);
  else if (district) drawHQ(surface, sx, sy, Number(district.hq_level) || 0, district.tag);
}

function drawShop(surface: Surface, sx: number, sy: number) {
  if (!spr(surface, 'avaxshop', sx, sy)) drawShape(surface, 'carshop', sx, sy);
}

function drawStrip(surface: Surface, { tile, from, to, dx, dy }: BuildingStrip, sx: number, sy: number) {
  withinColumns(surface, sx + from, sx + to, () => drawOwned(surface, tile, sx + dx, sy + dy));
}

function drawOwned(surface: Surface, tile: PlotTile, sx: number, sy: number) {
  drawTile(surface, tile, sx, sy);
  if (!tile.debt) return;
  bar(surface, '#ff3b3b', sx + 10, sy - 34, 1.5, 16);
  area(surface, '#ff3b3b', [sx + 11.5, sy - 34], [sx + 20, sy - 31], [sx + 11.5, sy - 28]);
}

/** Marks owned land without a building by a flag in the owner's colour. */
function drawClaim(surface: Surface, { handle }: PlotTile, sx: number, sy: number) {
  const wood = litc([120, 90, 60], 1);
  bar(surface, wood, sx - 14, sy - 1, 2, 6);
  bar(surface, wood, sx + 12, sy - 1, 2, 6);
  const colour = cCol(handle, 60, 0.9);
  bar(surface, colour, sx - 1, sy - 14, 2, 12);
  area(surface, colour, [sx + 1, sy - 14], [sx + 9, sy - 11], [sx + 1, sy - 8]);
}

/** About every fifth unowned plot has a tree. */
function drawWild(surface: Surface, x: number, y: number, sx: number, sy: number) {
  const h = hsh(x, y);
  if (h < 140) tree(surface, sx + (hsh(y, x) % 20) - 10, sy + (h % 9) - 4, h % 3, 0.85 + (h % 30) / 100);
  else if (h < 190) tree(surface, sx + (h % 16) - 8, sy, 2, 1);
}
