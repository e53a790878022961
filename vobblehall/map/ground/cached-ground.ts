import { CUR, inLight } from '../light/light.ts';
import { betweenFrames } from '../pictures/between-frames.ts';
import { cachedLayer } from '../pictures/cached-layer.ts';
import { CHUNK_SIZE } from '../pictures/chunk-grid.ts';
import { distSig } from '../plots/signatures.ts';
import type { Surface } from '../shapes/paint.ts';
import { GR, grM, onTheGround } from '../view/projection.ts';
import { TOUCH } from '../view/touch.ts';
import type { View } from '../view/view.ts';
import { isMoving, isZooming } from '../view/zooming.ts';
import { clearBlocks } from './block-cache.ts';
import { changedGround, isFar, prepareGround } from './ground.ts';
import { freeSpareCanvases, freshGroundCache, groundLight, paintGroundCache } from './whole-ground.ts';

const EVERYWHERE = {
  left: Number.NEGATIVE_INFINITY,
  top: Number.NEGATIVE_INFINITY,
  right: Number.POSITIVE_INFINITY,
  bottom: Number.POSITIVE_INFINITY,
};

/** The picture of the whole ground that chunks are painted from, or a key of the districts when zoomed in. */
let source: unknown;
let drawWhole: (surface: Surface) => void = () => {};

const layer = cachedLayer((surface) => drawOnPixels(surface), sketch, {
  sketch,
  isOpaque: true,
  spare: TOUCH ? 24 : 120,
  prepare(part, until) {
    // The picture of the whole ground is ready.
    if (typeof source !== 'string') return true;
    const scale = CHUNK_SIZE / (part.right - part.left);
    const upright = new DOMMatrix([scale, 0, 0, scale, -part.left * scale, -part.top * scale]);
    const transform = upright.multiply(new DOMMatrix([...grM(GR.r)]));
    return prepareGround(transform, { width: CHUNK_SIZE, height: CHUNK_SIZE }, until);
  },
});

/** Draws the ground through a cache of chunks, which `drawAll` paints. */
export function drawCachedGround(surface: Surface, view: View, drawAll: (surface: Surface) => void) {
  drawWhole = drawAll;
  if (isZooming()) {
    onTheGround(surface, () => drawAll(surface));
    return;
  }
  const isWhole = isFar(view.zoom * view.sharpness);
  const last = source;
  source = isWhole ? freshGroundCache() : distSig();
  // Prepares the picture of the whole ground for the next zoom.
  if (!isWhole && !isMoving()) betweenFrames('the whole ground', paintGroundCache);
  if (source !== last) layer.invalidate(EVERYWHERE);
  for (const part of changedGround()) layer.invalidate(part);
  // Until the picture is repainted, the land around the city keeps the same light.
  inLight(isWhole ? groundLight() : CUR, () => layer(surface, view));
}

/** Fast, as it is replaced a moment later. */
function sketch(surface: Surface) {
  drawOnPixels(surface, 'low');
}

/** Aligned with whole pixels, so that pictures are copied without smoothing. */
function drawOnPixels(surface: Surface, smoothing: ImageSmoothingQuality = 'high') {
  onTheGround(surface, () => {
    const { a, b, c, d, e, f } = surface.getTransform();
    surface.setTransform(a, b, c, d, Math.round(e), Math.round(f));
    surface.imageSmoothingQuality = smoothing;
    drawWhole(surface);
  });
}

/** Frees memory after the player has left for another world. */
export function freeGround() {
  clearBlocks();
  freeSpareCanvases();
}
