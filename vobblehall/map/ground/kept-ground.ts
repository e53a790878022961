import { CUR, inLight } from '../light/light.ts';
import { groundKey } from '../pictures/ground-key.ts';
import { distSig } from '../plots/signatures.ts';
import { GR } from '../view/projection.ts';
import type { View } from '../view/view.ts';
import { isZooming } from '../view/zooming.ts';
import { forgetBlocks } from './close-ground.ts';
import { type Box, isFar, renewGround } from './ground.ts';
import { groundLight, restGround, seenGroundCache } from './whole-ground.ts';

type Surface = CanvasRenderingContext2D;

interface Kept {
  surface: Surface;
  /** What the ground was laid for. */
  key: string;
  city: unknown;
  /** Where the world's origin lies on it, in device pixels. */
  left: number;
  top: number;
}

/** Device pixels beyond every edge of the screen, so that not every step of a pan lays ground. */
const MARGIN = 128;

let kept: Kept | undefined;
let spare: Surface | undefined;

/**
 * Draws the ground, which `lay` lays. It's kept as it lies on the screen and a little around it, and while the map moves only
 * what is new there is laid.
 */
export function keepGround(surface: Surface, { zoom, sharpness }: View, lay: (surface: Surface) => void) {
  if (isZooming()) {
    lay(surface);
    return;
  }
  const scale = zoom * sharpness;
  const isWhole = isFar(scale);
  const lie = surface.getTransform();
  const { width, height } = surface.canvas;
  const left = Math.round(lie.e) + MARGIN;
  const top = Math.round(lie.f) + MARGIN;
  const better = isWhole ? [] : renewGround(surface);
  const city = isWhole ? seenGroundCache() : [groundKey(), distSig()].join();
  // The land around the city changes together with it.
  const layIt = (onto: Surface) => inLight(isWhole ? groundLight() : CUR, () => lay(onto));
  const key = [scale, GR.r, width, height].join();
  if (kept?.key !== key || kept.city !== city) {
    kept = { surface: kept?.surface ?? newSurface(), key, city, left, top };
    Object.assign(kept.surface.canvas, { width: width + 2 * MARGIN, height: height + 2 * MARGIN });
    const all = { left: 0, top: 0, width: width + 2 * MARGIN, height: height + 2 * MARGIN };
    layWithin(kept, lie, layIt, all);
  } else {
    const [dx, dy] = [left - kept.left, top - kept.top];
    for (const box of better)
      layWithin(kept, lie, layIt, { ...box, left: box.left + MARGIN - dx, top: box.top + MARGIN - dy });
    if (Math.max(Math.abs(dx), Math.abs(dy)) > MARGIN) move(kept, lie, layIt, dx, dy);
  }
  surface.save();
  surface.resetTransform();
  surface.drawImage(kept.surface.canvas, left - kept.left - MARGIN, top - kept.top - MARGIN);
  surface.restore();
}

/** The player has left for another world: the next look at this one is from afar. */
export function leaveGround() {
  kept = spare = undefined;
  forgetBlocks();
  restGround();
}

function newSurface() {
  return document.createElement('canvas').getContext('2d') as Surface;
}

function move(ground: Kept, lie: DOMMatrix, lay: (surface: Surface) => void, dx: number, dy: number) {
  ground.left += dx;
  ground.top += dy;
  const { canvas } = ground.surface;
  const { width, height } = canvas;
  // Copied onto itself, a picture takes many times as long.
  const surface = spare ?? newSurface();
  // Its size empties it, too.
  Object.assign(surface.canvas, { width, height });
  surface.drawImage(canvas, dx, dy);
  spare = ground.surface;
  ground.surface = surface;
  if (dx) layWithin(ground, lie, lay, { left: dx > 0 ? 0 : width + dx, top: 0, width: Math.abs(dx), height });
  if (dy)
    layWithin(ground, lie, lay, { left: 0, top: dy > 0 ? 0 : height + dy, width, height: Math.abs(dy) });
}

/** Lays the ground anew in this part of the picture, as the world lies on the screen. */
function layWithin(
  { surface, left, top }: Kept,
  { a, b, c, d }: DOMMatrix,
  lay: (surface: Surface) => void,
  part: Box,
) {
  surface.save();
  surface.resetTransform();
  surface.beginPath();
  surface.rect(part.left, part.top, part.width, part.height);
  surface.clip();
  surface.setTransform(a, b, c, d, left, top);
  surface.imageSmoothingQuality = 'high';
  lay(surface);
  surface.restore();
}
