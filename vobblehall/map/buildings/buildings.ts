import { isGround } from '../../../records/buildings.ts';
import type { PlotTile } from '../../../records/city.ts';
import { slot } from '../../core/slot.ts';
import { roadLink } from '../ground/streets.ts';
import { sprSkin } from '../pictures/skins.ts';
import { SPR } from '../pictures/sprites.ts';
import { TH, tileAt } from '../plots/grid.ts';
import { BEDS, drawItem } from '../shapes/items.ts';
import type { Surface } from '../shapes/paint.ts';
import { GR } from '../view/projection.ts';
import { drawCustom } from './custom-house/custom-house.ts';
import { sizeOf } from './large-buildings.ts';
import { drawRuin } from './ruins.ts';

/**
 * Draws a plot's building, turned with the map. (sx, sy) is the middle of the plot, or of a large building's front
 * plot. Features with buildings of their own wrap it.
 */
export const drawTile = slot((surface: Surface, tile: PlotTile, sx: number, sy: number) => {
  if (!tile.item || isGround(tile.item)) return;
  const middle = sy - ((sizeOf(tile) - 1) * TH) / 2;
  drawTurned(surface, sx, quartersOnScreen(tile), () => v5DrawTile(surface, tile, sx, middle));
});

/**
 * Draws something turned by quarters. There are only pictures from the front and from behind; the others are mirrored.
 */
export function drawTurned(surface: Surface, x: number, quarters: number, draw: () => void) {
  SPR.back = quarters >= 2;
  try {
    if (quarters % 2) drawMirrored(surface, x, draw);
    else draw();
  } finally {
    SPR.back = false;
  }
}

function drawMirrored(surface: Surface, x: number, draw: () => void) {
  surface.save();
  surface.transform(-1, 0, 0, 1, 2 * x, 0);
  draw();
  surface.restore();
}

/** Draws a building with its damage. */
export const v5DrawTile = slot((surface: Surface, tile: PlotTile, sx: number, sy: number) => {
  if (tile.damaged_at) drawRuin(surface, tile, sx, sy, v5Body);
  else v5Body(surface, tile, sx, sy);
});

/** Draws a building without damage. */
export const v5Body = slot((surface: Surface, tile: PlotTile, sx: number, sy: number) => {
  const { item, skin, design } = tile;
  if (item === 'custom' && design) drawCustom(surface, design, sx, sy, skin);
  else if (item && !(skin && sprSkin(surface, item, skin, sx, sy))) drawItem(surface, kindOf(tile), sx, sy);
});

/** Picks one of several pictures. */
function kindOf({ item, x, y }: PlotTile) {
  return (item === 'flowers' && BEDS[(x + 2 * y) % BEDS.length]) || item || '';
}

export function quartersOnScreen(tile: PlotTile) {
  return (v9Ori(tile) + 4 - (GR.up ? GR.r : 0)) % 4;
}

/** The direction that a building faces: 0 is +y, as on its picture, 1 is +x, 2 is -y, 3 is -x. */
export function v9Ori(tile: PlotTile) {
  const { rot } = tile;
  return rot === 0 || rot === 1 || rot === 2 || rot === 3 ? rot : Number(v5Flip(tile));
}

/** By default, buildings face the street. */
function v5Flip({ x, y }: PlotTile) {
  return !isRoadOrPath(x, y + 1) && isRoadOrPath(x + 1, y);
}

function isRoadOrPath(x: number, y: number) {
  return roadLink(x, y) || tileAt(x, y)?.item === 'path';
}
