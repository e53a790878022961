import { cachedLayer } from '../../../map/pictures/cached-layer.ts';
import { groundChanged } from '../../../map/pictures/ground-key.ts';
import { roughPicture } from '../../../map/pictures/rough-picture.ts';
import type { View } from '../../../map/view/view.ts';
import { footpaths, paintGround } from './ground.ts';

/** The bounds of the island with the shallows around it, in world pixels. */
const ISLAND_BOUNDS = { left: -1120, top: 3130, right: 1120, bottom: 4260 };

export const roughGround = roughPicture(ISLAND_BOUNDS, 0.7, paintGround);

const drawChunks = cachedLayer(paintGround, (surface, { left, top, right, bottom }) => {
  // Fills the rest of the screen with a pixel of the open sea.
  surface.drawImage(roughGround.ready(), 1, 1, 1, 1, left, top, right - left, bottom - top);
  roughGround.draw(surface);
});

let lastFootpaths = '';

export function drawGround(surface: CanvasRenderingContext2D, view: View) {
  if (lastFootpaths !== footpaths()) groundChanged();
  lastFootpaths = footpaths();
  drawChunks(surface, view);
}
