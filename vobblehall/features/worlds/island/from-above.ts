import { ISLAND } from '../../../../records/plots.ts';
import { ISLAND_SIDE, isIslandBeach } from '../../../../records/worlds/island.ts';
import { tileAt } from '../../../map/plots/grid.ts';
import { v3Mine } from '../../../map/plots/identity.ts';
import { $ } from '../../../shared/elements.ts';
import { islandPlots } from './shore.ts';

/** Pixels per plot. */
const PIXELS_PER_PLOT = 3.75;
const REPAINT_INTERVAL_MS = 1500;

let paintedAt = Number.NEGATIVE_INFINITY;

export function drawFromAbove() {
  const canvas = $<HTMLCanvasElement>('cmini');
  const size = PIXELS_PER_PLOT * ISLAND_SIDE;
  const isFresh = canvas?.width === size && performance.now() - paintedAt < REPAINT_INTERVAL_MS;
  if (!canvas || isFresh) return;
  paintedAt = performance.now();
  canvas.width = canvas.height = size;
  const surface = canvas.getContext('2d') as CanvasRenderingContext2D;
  surface.fillStyle = '#1b7fc0';
  surface.fillRect(0, 0, size, size);
  for (const { x, y } of islandPlots) {
    const tile = tileAt(x, y);
    const free = isIslandBeach(x, y) ? '#eedcaa' : '#5cb85c';
    surface.fillStyle = tile ? (v3Mine(tile) ? '#e84142' : '#f5c542') : free;
    surface.fillRect(
      (x - ISLAND) * PIXELS_PER_PLOT,
      (y - ISLAND) * PIXELS_PER_PLOT,
      PIXELS_PER_PLOT,
      PIXELS_PER_PLOT,
    );
  }
}
