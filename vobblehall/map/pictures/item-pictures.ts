import { ITM } from '../../core/items.ts';
import { retryPicture } from '../../shared/retry-picture.ts';
import { CUR } from '../light/light.ts';
import { newSurface, type Surface } from '../shapes/paint.ts';

const SHEET = '/vobblehall/zezo/items.webp?v=2';
/** The size of cached pictures, in device pixels. Larger than on the screen, to look smooth. */
const SIDE = 56;
/** Tints pictures at night. */
const NIGHT = 'rgba(22,22,66,.5)';

let spriteSheet: HTMLImageElement | undefined;
const pictures = new Map<string, HTMLCanvasElement>();

/** Draws an item at (x, y), lit for the time of day. Returns false until its picture is loaded. */
export function itmDraw(surface: Surface, code: string, x: number, y: number, size: number) {
  const day = pictureOf(code, false);
  const night = CUR.night > 0.03 && pictureOf(code, true);
  if (!day) return false;
  surface.drawImage(day, x - size / 2, y - size, size, size);
  if (!night) return true;
  const { globalAlpha } = surface;
  surface.globalAlpha = globalAlpha * Math.min(1, CUR.night);
  surface.drawImage(night, x - size / 2, y - size, size, size);
  surface.globalAlpha = globalAlpha;
  return true;
}

function pictureOf(code: string, isNight: boolean) {
  const key = `${code} ${isNight}`;
  const cached = pictures.get(key);
  if (cached) return cached;
  const cell = Object.hasOwn(ITM.i, code) ? ITM.i[code] : undefined;
  if (!spriteSheet) {
    spriteSheet = new Image();
    retryPicture(spriteSheet);
    spriteSheet.src = SHEET;
  }
  if (cell === undefined || !spriteSheet.complete || !spriteSheet.naturalWidth) return;
  const picture = cut(spriteSheet, cell, isNight);
  pictures.set(key, picture);
  return picture;
}

function cut(from: HTMLImageElement, cell: number, isNight: boolean) {
  const surface = newSurface(SIDE, SIDE);
  const side = from.naturalWidth / ITM.cols;
  surface.imageSmoothingQuality = 'high';
  const [left, top] = [(cell % ITM.cols) * side, Math.floor(cell / ITM.cols) * side];
  surface.drawImage(from, left, top, side, side, 0, 0, SIDE, SIDE);
  if (!isNight) return surface.canvas;
  surface.globalCompositeOperation = 'source-atop';
  surface.fillStyle = NIGHT;
  surface.fillRect(0, 0, SIDE, SIDE);
  return surface.canvas;
}
