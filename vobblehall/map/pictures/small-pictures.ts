import type { Surface } from '../shapes/paint.ts';

/** A region of a canvas. */
export interface Cut {
  canvas: HTMLCanvasElement;
  x: number;
  width: number;
  height: number;
}

/**
 * In pixels. Browsers copy the whole canvas after each change, so it is only large enough for one person's walk cycle.
 */
const WIDTH = 128;
const HEIGHT = 64;

/** Browsers reserve memory for at least this many pixels per canvas, which adds up for crowds. */
const MIN_CANVAS_PIXELS = 7000;

let page: { surface: Surface; filled: number } | undefined;
let scratch: Surface | undefined;

export function isSmallPicture(width: number, height: number) {
  return width <= WIDTH / 2 && height <= HEIGHT;
}

/** Returns a cleared scratch canvas of this size. */
export function smallScratch(width: number, height: number) {
  scratch ??= document.createElement('canvas').getContext('2d') as Surface;
  // Setting the size also clears the canvas.
  Object.assign(scratch.canvas, { width, height });
  return scratch;
}

/** Copies a small picture to a shared canvas, which is ten times as fast as creating one. */
export function packSmallPicture({ canvas, x, width, height }: Cut): Cut {
  if (!page || page.filled + width > WIDTH) {
    const empty = document.createElement('canvas');
    Object.assign(empty, { width: WIDTH, height: HEIGHT });
    page = { surface: empty.getContext('2d') as Surface, filled: 0 };
  }
  const { surface, filled } = page;
  surface.drawImage(canvas, x, 0, width, height, filled, 0, width, height);
  page.filled += width;
  return { canvas: surface.canvas, x: filled, width, height };
}

/** The memory that a picture takes, in pixels. */
export function pixelsOf({ canvas, width }: Cut) {
  return ((MIN_CANVAS_PIXELS + canvas.width * canvas.height) * width) / canvas.width;
}
