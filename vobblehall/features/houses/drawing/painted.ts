import { rgb } from '../../../map/light/colours.ts';
import { CUR } from '../../../map/light/light.ts';
import { drawCached } from '../../../map/pictures/cached-sprites.ts';
import { boxOf, drawLooks, snowOn, spr } from '../../../map/pictures/sprite-drawing.ts';
import { fetchPicture, type Look, pictureArrived, SPR, type Sprite } from '../../../map/pictures/sprites.ts';
import type { Surface } from '../../../map/shapes/paint.ts';

/** Atlas pages that mark which pixels of a piece take its owner's colour. Their red is above 0 there. */
const marks = new Map<string, ImageBitmap | null>();
const painted = new Map<string, HTMLCanvasElement>();
const COLOUR_FROM = 10;

/**
 * Draws a piece in its owner's colour, or in its own until the marks are loaded. Returns false if it has no picture.
 */
export function drawPainted(surface: Surface, code: string, colour: string, x: number, y: number) {
  const sprite = SPR.m.get(code);
  const marked = sprite && marksOf(sprite);
  const day = marked && paint(code, colour, 'd', sprite, marked);
  const night = marked && paint(code, colour, 'n', sprite, marked);
  if (!day || !night) return spr(surface, code, x, y);
  const box = boxOf(sprite, code, 1);
  drawCached(surface, day, box, x, y, (onto, sx, sy) => {
    drawLooks(onto, CUR.night, (look) =>
      onto.drawImage(look === 'd' ? day : night, sx + box.left, sy + box.top, box.width, box.height),
    );
    snowOn(onto, sprite, box, sx, sy);
  });
  return true;
}

function marksOf({ p }: Sprite) {
  const file = SPR.pages[p]?.c;
  if (!file || marks.has(file)) return file && marks.get(file);
  marks.set(file, null);
  fetchPicture(file).then(
    (page) => {
      marks.set(file, page);
      pictureArrived(p, 'd');
    },
    () => marks.delete(file),
  );
}

/** Changes the colour of a piece, and keeps its light and shade. */
function paint(code: string, colour: string, look: Look, { x, y, w, h, p }: Sprite, marked: ImageBitmap) {
  const page = look === 'd' ? SPR.D[p] : SPR.N[p];
  const key = `${code} ${colour} ${look}`;
  const cached = painted.get(key);
  if (cached || !page) return cached ?? painted.get(`${code} ${colour} d`);
  const [picture, veil] = [canvasOf(w, h), canvasOf(w, h)];
  veil.drawImage(marked, x, y, w, h, 0, 0, w, h);
  const pixels = veil.getImageData(0, 0, w, h);
  const [red, green, blue] = rgb(colour);
  for (let start = 0; start < pixels.data.length; start += 4)
    pixels.data.set([red, green, blue, (pixels.data[start] ?? 0) > COLOUR_FROM ? 255 : 0], start);
  veil.putImageData(pixels, 0, 0);
  picture.drawImage(page, x, y, w, h, 0, 0, w, h);
  picture.globalCompositeOperation = 'color';
  picture.drawImage(veil.canvas, 0, 0);
  // Clips the colour to the outline of the piece.
  picture.globalCompositeOperation = 'destination-in';
  picture.drawImage(page, x, y, w, h, 0, 0, w, h);
  painted.set(key, picture.canvas);
  return picture.canvas;
}

function canvasOf(width: number, height: number) {
  const canvas = document.createElement('canvas');
  Object.assign(canvas, { width, height });
  return canvas.getContext('2d', { willReadFrequently: true }) as Surface;
}
