import { inLight } from '../light/light.ts';
import { GR } from '../view/projection.ts';
import type { View } from '../view/view.ts';
import { isZooming } from '../view/zooming.ts';
import { isFar } from './ground.ts';
import { groundCache, groundLight } from './whole-ground.ts';

type Surface = CanvasRenderingContext2D;

interface Kept {
  surface: Surface;
  /** What the ground was laid for. */
  key: string;
  city: object;
  /** Where the world's origin lies on it, in device pixels. */
  left: number;
  top: number;
}

/** Device pixels beyond every edge of the screen, so that not every step of a pan lays ground. */
const MARGIN = 128;

let kept: Kept | undefined;

/**
 * Draws the ground, which `lay` lays. From afar it's kept as it lies on the screen and a little around it, and while the
 * map moves only what is new there is laid.
 */
export function keepGround(surface: Surface, { zoom, sharpness }: View, lay: (surface: Surface) => void) {
  const scale = zoom * sharpness;
  if (!isFar(scale) || isZooming()) {
    lay(surface);
    return;
  }
  const lie = surface.getTransform();
  const { width, height } = surface.canvas;
  const left = Math.round(lie.e) + MARGIN;
  const top = Math.round(lie.f) + MARGIN;
  const city = groundCache();
  const key = [scale, GR.r, width, height].join();
  if (kept?.key !== key || kept.city !== city) {
    kept = { surface: kept?.surface ?? newSurface(), key, city, left, top };
    Object.assign(kept.surface.canvas, { width: width + 2 * MARGIN, height: height + 2 * MARGIN });
    layWithin(kept, lie, lay, 0, 0, width + 2 * MARGIN, height + 2 * MARGIN);
  } else if (Math.max(Math.abs(left - kept.left), Math.abs(top - kept.top)) > MARGIN)
    move(kept, lie, lay, left - kept.left, top - kept.top);
  surface.save();
  surface.resetTransform();
  surface.drawImage(kept.surface.canvas, left - kept.left - MARGIN, top - kept.top - MARGIN);
  surface.restore();
}

function newSurface() {
  return document.createElement('canvas').getContext('2d') as Surface;
}

function move(ground: Kept, lie: DOMMatrix, lay: (surface: Surface) => void, dx: number, dy: number) {
  ground.left += dx;
  ground.top += dy;
  const { surface } = ground;
  const { width, height } = surface.canvas;
  surface.resetTransform();
  surface.drawImage(surface.canvas, dx, dy);
  if (dx) layWithin(ground, lie, lay, dx > 0 ? 0 : width + dx, 0, Math.abs(dx), height);
  if (dy) layWithin(ground, lie, lay, 0, dy > 0 ? 0 : height + dy, width, Math.abs(dy));
}

/** Lays the ground anew in this part of the picture, as the world lies on the screen. */
function layWithin(
  { surface, left, top }: Kept,
  { a, b, c, d }: DOMMatrix,
  lay: (surface: Surface) => void,
  x: number,
  y: number,
  width: number,
  height: number,
) {
  surface.save();
  surface.resetTransform();
  surface.beginPath();
  surface.rect(x, y, width, height);
  surface.clip();
  surface.setTransform(a, b, c, d, left, top);
  surface.imageSmoothingQuality = 'high';
  // The land around the city changes together with it.
  inLight(groundLight(), () => lay(surface));
  surface.restore();
}
