import { groundKey } from '../../../../map/pictures/ground-key.ts';
import { newSurface, type Surface } from '../../../../map/shapes/paint.ts';
import { drawTrees } from '../../surroundings/scenery.ts';

/** What a group of trees covers around the point that it stands on, in world pixels. */
const BOX = { left: -52, top: -72, width: 124, height: 112 };
/** Of woods there are so many different groups: thousands of trees would take too long to draw one by one. */
const KINDS = 9;
const MOST = 80;

/** By their scale and their light. */
const pictures = new Map<string, HTMLCanvasElement>();

/** Draws some trees that stand together, or one by itself. */
export function drawGroup(surface: Surface, x: number, y: number, h: number, isThick: boolean) {
  const { a: scale, e, f } = surface.getTransform();
  const key = [scale, groundKey(), isThick, h % KINDS].join();
  const picture = pictures.get(key) ?? paint(scale, h % KINDS, isThick);
  if (pictures.size > MOST) pictures.clear();
  pictures.set(key, picture);
  surface.save();
  surface.resetTransform();
  // Pixel on pixel.
  surface.drawImage(picture, Math.round((x + BOX.left) * scale + e), Math.round((y + BOX.top) * scale + f));
  surface.restore();
}

function paint(scale: number, kind: number, isThick: boolean) {
  const surface = newSurface(Math.ceil(BOX.width * scale), Math.ceil(BOX.height * scale));
  surface.setTransform(scale, 0, 0, scale, -BOX.left * scale, -BOX.top * scale);
  drawTrees(surface, 0, 0, 31 * kind, isThick ? 3 : 1);
  if (isThick) drawTrees(surface, 14, 14, 31 * kind + 9, 3);
  return surface.canvas;
}
