import { isFar } from './ground.ts';
import { groundKey } from './ground-key.ts';
import { GR } from './projection.ts';
import type { View } from './view.ts';
import { groundCache } from './whole-ground.ts';
import { isZooming } from './zooming.ts';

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

let kept: Kept | undefined;

/**
 * Draws the ground, which `lay` lays. From afar it's kept as it lies on the screen, and while the map moves only what
 * comes into view is laid.
 */
export function keepGround(surface: Surface, { zoom, sharpness }: View, lay: (surface: Surface) => void) {
  const scale = zoom * sharpness;
  if (!isFar(scale) || isZooming()) {
    lay(surface);
    return;
  }
  const { width, height } = surface.canvas;
  const { e: left, f: top } = surface.getTransform();
  const city = groundCache();
  const key = [scale, GR.r, width, height, groundKey()].join();
  if (kept?.key !== key || kept.city !== city) {
    kept = { surface: kept?.surface ?? newSurface(), key, city, left, top };
    resize(kept.surface, surface);
    layWithin(kept.surface, surface, lay, 0, 0, width, height);
  } else move(kept, surface, lay, Math.round(left - kept.left), Math.round(top - kept.top));
  surface.save();
  surface.resetTransform();
  surface.drawImage(kept.surface.canvas, 0, 0);
  surface.restore();
}

function newSurface() {
  return document.createElement('canvas').getContext('2d') as Surface;
}

function resize({ canvas }: Surface, { canvas: { width, height } }: Surface) {
  canvas.width = width;
  canvas.height = height;
}

function move(ground: Kept, onto: Surface, lay: (surface: Surface) => void, dx: number, dy: number) {
  if (!dx && !dy) return;
  ground.left += dx;
  ground.top += dy;
  const { surface } = ground;
  const { width, height } = surface.canvas;
  surface.resetTransform();
  surface.drawImage(surface.canvas, dx, dy);
  if (dx) layWithin(surface, onto, lay, dx > 0 ? 0 : width + dx, 0, Math.abs(dx), height);
  if (dy) layWithin(surface, onto, lay, 0, dy > 0 ? 0 : height + dy, width, Math.abs(dy));
}

/** Lays the ground anew in this part of the screen, as it lies on the surface beside. */
function layWithin(
  surface: Surface,
  onto: Surface,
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
  surface.setTransform(onto.getTransform());
  surface.imageSmoothingQuality = 'high';
  lay(surface);
  surface.restore();
}
