import type { PlotTile } from '../../../records/city.ts';
import { slot } from '../../core/slot.ts';
import { TH } from './grid.ts';
import { sizeOf } from './large-buildings.ts';
import { drawItem } from './shapes/items.ts';

type Surface = CanvasRenderingContext2D;

/** Draws the building of a plot whose middle is seen at (sx, sy). Features that build something else wrap it. */
export const drawTile = slot((surface: Surface, tile: PlotTile, sx: number, sy: number) => {
  if (!tile.item || tile.item === 'road') return;
  drawItem(surface, tile.item, sx, sy - ((sizeOf(tile) - 1) * TH) / 2);
});
