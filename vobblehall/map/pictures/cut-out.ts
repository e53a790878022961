import type { Surface } from '../shapes/paint.ts';
import { placeOn } from './small-pages.ts';
import type { Sprite } from './sprites.ts';

let scratch: Surface | undefined;

/**
 * Draws one picture of a page. Scaled smoothly from the page itself, the browser would first make smaller ones of all
 * that is on it: up to 40 ms, and again whenever it has forgotten them.
 */
export function drawCutOut(
  surface: Surface,
  page: CanvasImageSource,
  sprite: Pick<Sprite, 'x' | 'y' | 'w' | 'h'>,
  ...place: [left: number, top: number, width: number, height: number]
) {
  if (surface.imageSmoothingQuality !== 'high') {
    surface.drawImage(page, ...placeOn(page, sprite), ...place);
    return;
  }
  scratch ??= document.createElement('canvas').getContext('2d') as Surface;
  // Its size empties it, too.
  const { w, h } = sprite;
  Object.assign(scratch.canvas, { width: w, height: h });
  scratch.drawImage(page, ...placeOn(page, sprite), 0, 0, w, h);
  surface.drawImage(scratch.canvas, ...place);
}
