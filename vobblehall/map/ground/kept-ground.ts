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
import { forgetBlocks } from './close-ground.ts';
import { changedGround, isFar, prepareGround } from './ground.ts';
import { groundLight, keepGroundCache, restGround, seenGroundCache } from './whole-ground.ts';

const EVERYWHERE = {
  left: Number.NEGATIVE_INFINITY,
  top: Number.NEGATIVE_INFINITY,
  right: Number.POSITIVE_INFINITY,
  bottom: Number.POSITIVE_INFINITY,
};

/** What the squares are painted from: the picture of the whole city, or its districts. */
let source: unknown;
let layAll: (surface: Surface) => void = () => {};

const squares = cachedLayer((surface) => layOnPixels(surface), sketch, {
  sketch,
  isOpaque: true,
  spare: TOUCH ? 24 : 120,
  prepare(part, until) {
    // The whole city has a picture already.
    if (typeof source !== 'string') return true;
    const scale = CHUNK_SIZE / (part.right - part.left);
    const upright = new DOMMatrix([scale, 0, 0, scale, -part.left * scale, -part.top * scale]);
    const lie = upright.multiply(new DOMMatrix([...grM(GR.r)]));
    return prepareGround(lie, { width: CHUNK_SIZE, height: CHUNK_SIZE }, until);
  },
});

/** Draws the ground, which `lay` lays. It's kept in squares, so that a pan lays only what is new. */
export function keepGround(surface: Surface, view: View, lay: (surface: Surface) => void) {
  layAll = lay;
  if (isZooming()) {
    onTheGround(surface, () => lay(surface));
    return;
  }
  const isWhole = isFar(view.zoom * view.sharpness);
  const last = source;
  source = isWhole ? seenGroundCache() : distSig();
  // The whole ground is drawn for the next zoom.
  if (!isWhole && !isMoving()) betweenFrames('the whole ground', keepGroundCache);
  if (source !== last) squares.invalidate(EVERYWHERE);
  for (const part of changedGround()) squares.invalidate(part);
  // The land around the city changes together with it.
  inLight(isWhole ? groundLight() : CUR, () => squares(surface, view));
}

/** For a moment, what is fast is good enough. */
function sketch(surface: Surface) {
  layOnPixels(surface, 'low');
}

/** On whole pixels, so that pictures are copied as they are. */
function layOnPixels(surface: Surface, smoothing: ImageSmoothingQuality = 'high') {
  onTheGround(surface, () => {
    const { a, b, c, d, e, f } = surface.getTransform();
    surface.setTransform(a, b, c, d, Math.round(e), Math.round(f));
    surface.imageSmoothingQuality = smoothing;
    layAll(surface);
  });
}

/** The player has left for another world: the next look at this one is from afar. */
export function leaveGround() {
  forgetBlocks();
  restGround();
}
