/*
 * Spares repeated drawing by keeping a key of the last drawing on the canvas element itself.
 */
import { lightStep } from '../../../map/pictures/cached-sprites.ts';
import type { Surface } from '../../../map/shapes/paint.ts';

/** Redraws a canvas if its content, size or light has changed. `key` identifies the content. */
export function redrawIfChanged(
  canvas: HTMLCanvasElement,
  key: string,
  width: number,
  height: number,
  sharpness: number,
  draw: (surface: Surface) => void,
) {
  const cacheKey = [key, width, height, sharpness, lightStep()].join();
  if (canvas.dataset.kept === cacheKey) return;
  canvas.dataset.kept = cacheKey;
  // Setting the size also clears the canvas and resets its scale. Pixels are rounded up: a width
  // of 10.3 at sharpness 2 gives 21 pixels, shown 10.5px wide.
  Object.assign(canvas, { width: Math.ceil(width * sharpness), height: Math.ceil(height * sharpness) });
  Object.assign(canvas.style, {
    width: `${canvas.width / sharpness}px`,
    height: `${canvas.height / sharpness}px`,
  });
  const surface = canvas.getContext('2d') as Surface;
  surface.scale(sharpness, sharpness);
  draw(surface);
}
