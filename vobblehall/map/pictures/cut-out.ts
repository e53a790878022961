import type { Surface } from '../shapes/paint.ts';
import { boundsOn } from './small-pages.ts';
import type { Sprite } from './sprites.ts';

let scratch: Surface | undefined;

/**
 * Draws one picture of an atlas page. When scaling smoothly, browsers create mipmaps of the whole source, which takes
 * up to 40 ms for a page. So the picture is copied to a small canvas first.
 */
export function drawCutOut(
  surface: Surface,
  page: CanvasImageSource,
  sprite: Pick<Sprite, 'x' | 'y' | 'w' | 'h'>,
  ...place: [left: number, top: number, width: number, height: number]
) {
  if (surface.imageSmoothingQuality !== 'high') {
    surface.drawImage(page, ...boundsOn(page, sprite), ...place);
    return;
  }
  scratch ??= document.createElement('canvas').getContext('2d') as Surface;
  // Setting the size also clears the canvas.
  const { w, h } = sprite;
  Object.assign(scratch.canvas, { width: w, height: h });
  scratch.drawImage(page, ...boundsOn(page, sprite), 0, 0, w, h);
  surface.drawImage(scratch.canvas, ...place);
}
