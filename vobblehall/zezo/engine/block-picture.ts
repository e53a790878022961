import { CN } from '../../../records/plots.ts';
import { TH, TW } from './grid.ts';
import { groundTile } from './ground-tiles.ts';
import { seaBake } from './shore.ts';
import { worldPicture } from './world-picture.ts';

/** Around a block's diamond, in world pixels. */
export const SPARE = 8;
/** The first column of blocks on the beach. */
const BEACH = 8;

/** Draws the ground of the 8 × 8 plots of a block. */
export function drawBlock(bx: number, by: number, sharpness: number) {
  const left = ((8 * (bx - by) - 8) * TW) / 2 - SPARE;
  const top = ((8 * (bx + by) - 1) * TH) / 2 - SPARE;
  const { kept, surface } = worldPicture(left, top, 8 * TW + 2 * SPARE, 8 * TH + 2 * SPARE, sharpness);
  for (let x = 8 * bx; x < Math.min(CN, 8 * bx + 8); x++)
    for (let y = 8 * by; y < Math.min(CN, 8 * by + 8); y++)
      groundTile(surface, x, y, ((x - y) * TW) / 2, ((x + y) * TH) / 2);
  if (bx >= BEACH) seaBake(surface, 8 * by - 0.5, 8 * by + 7.5);
  closeSeams(surface);
  return kept;
}

/** Where two plots meet, both cover a pixel only in part: it takes the rest from its neighbours above and below. */
function closeSeams(surface: CanvasRenderingContext2D) {
  surface.resetTransform();
  surface.globalCompositeOperation = 'destination-over';
  surface.drawImage(surface.canvas, 0, 1);
  surface.drawImage(surface.canvas, 0, -1);
}
