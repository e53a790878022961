import type { Rgb } from '../../../../map/light/colours.ts';
import { type Area, SIDE } from './tips.ts';

/** RGBA values of the paper, row by row. */
export type Pixels = Uint8ClampedArray<ArrayBuffer>;

export interface Ink {
  colour: Rgb;
  /** From 0 to 1. */
  opacity: number;
  /** Erases instead of painting. Ignores the colour. */
  isEraser: boolean;
}

/** Draws an area of the paper as it was before, with ink where the mask covers it. */
export function inkArea(before: Pixels, pixels: Pixels, mask: Uint8Array, area: Area, ink: Ink) {
  const share = ink.opacity / 255;
  for (let row = area.top; row < area.bottom; row++) {
    const end = SIDE * row + area.right;
    for (let pixel = SIDE * row + area.left; pixel < end; pixel++)
      inkPixel(before, pixels, 4 * pixel, share * (mask[pixel] ?? 0), ink);
  }
}

function inkPixel(before: Pixels, pixels: Pixels, at: number, part: number, { colour, isEraser }: Ink) {
  const under = (before[at + 3] ?? 0) * (1 - part);
  const opacity = isEraser ? under : under + 255 * part;
  // All transparent pixels have to be equal, or a fill would stop where there was a colour.
  if (opacity < 0.5) return pixels.fill(0, at, at + 4);
  // The share of the old colour. The eraser keeps it, and only changes the opacity.
  const old = isEraser || !part ? 1 : under / opacity;
  pixels[at] = (before[at] ?? 0) * old + colour[0] * (1 - old);
  pixels[at + 1] = (before[at + 1] ?? 0) * old + colour[1] * (1 - old);
  pixels[at + 2] = (before[at + 2] ?? 0) * old + colour[2] * (1 - old);
  pixels[at + 3] = opacity;
  return pixels;
}
