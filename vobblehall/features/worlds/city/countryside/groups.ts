import { groundKey } from '../../../../map/pictures/ground-key.ts';
import { newSurface, type Surface } from '../../../../map/shapes/paint.ts';
import { drawTrees } from '../../surroundings/scenery.ts';

/** The bounds of a group of trees around its position, in world pixels. */
const GROUP_BOUNDS = { left: -52, top: -72, width: 124, height: 112 };
/** Different pictures of groups. Drawing thousands of trees one by one would take too long. */
const KINDS = 9;
const MAX_PICTURES = 80;

const pictures = new Map<string, HTMLCanvasElement>();

/** Draws a group of trees, or a single one if it isn't thick. */
export function drawGroup(surface: Surface, x: number, y: number, h: number, isThick: boolean) {
  const { a: scale, e, f } = surface.getTransform();
  const key = [scale, groundKey(), isThick, h % KINDS].join();
  const picture = pictures.get(key) ?? paint(scale, h % KINDS, isThick);
  if (pictures.size > MAX_PICTURES) pictures.clear();
  pictures.set(key, picture);
  surface.save();
  surface.resetTransform();
  // Aligned to whole pixels, so that it isn't resampled.
  surface.drawImage(
    picture,
    Math.round((x + GROUP_BOUNDS.left) * scale + e),
    Math.round((y + GROUP_BOUNDS.top) * scale + f),
  );
  surface.restore();
}

function paint(scale: number, kind: number, isThick: boolean) {
  const surface = newSurface(Math.ceil(GROUP_BOUNDS.width * scale), Math.ceil(GROUP_BOUNDS.height * scale));
  surface.setTransform(scale, 0, 0, scale, -GROUP_BOUNDS.left * scale, -GROUP_BOUNDS.top * scale);
  drawTrees(surface, 0, 0, 31 * kind, isThick ? 3 : 1);
  if (isThick) drawTrees(surface, 14, 14, 31 * kind + 9, 3);
  return surface.canvas;
}
