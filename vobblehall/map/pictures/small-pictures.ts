import type { Surface } from '../shapes/paint.ts';

/** A picture that lies somewhere on a canvas. */
export interface Cut {
  canvas: HTMLCanvasElement;
  /** Where it begins there. */
  x: number;
  width: number;
  height: number;
}

/**
 * In pixels. The browser copies a whole sheet when something on it has changed since it was last drawn, so it is no larger
 * than the steps of one person.
 */
const WIDTH = 128;
const HEIGHT = 64;

/** However small it is, a canvas takes the memory of so many pixels: a crowd's steps would fill it by the thousand. */
const LEAST = 7000;

let sheet: { surface: Surface; filled: number } | undefined;
let easel: Surface | undefined;

export function isSmallPicture(width: number, height: number) {
  return width <= WIDTH / 2 && height <= HEIGHT;
}

/** An empty surface of this size, on which one small picture after the other is painted. */
export function smallEasel(width: number, height: number) {
  easel ??= document.createElement('canvas').getContext('2d') as Surface;
  // Its size empties it, too.
  Object.assign(easel.canvas, { width, height });
  return easel;
}

/** Keeps a small picture beside others: making a canvas takes ten times as long as laying it there. */
export function keepSmallPicture({ canvas, x, width, height }: Cut): Cut {
  if (!sheet || sheet.filled + width > WIDTH) {
    const empty = document.createElement('canvas');
    Object.assign(empty, { width: WIDTH, height: HEIGHT });
    sheet = { surface: empty.getContext('2d') as Surface, filled: 0 };
  }
  const { surface, filled } = sheet;
  surface.drawImage(canvas, x, 0, width, height, filled, 0, width, height);
  sheet.filled += width;
  return { canvas: surface.canvas, x: filled, width, height };
}

/** What a picture takes of the memory. */
export function pixelsOf({ canvas, width }: Cut) {
  return ((LEAST + canvas.width * canvas.height) * width) / canvas.width;
}
