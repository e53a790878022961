import type { Rgb } from '../../../../map/light/colours.ts';
import { type Area, SIDE } from './tips.ts';

/** Red, green, blue and opacity of each pixel of the paper, row by row. */
export type Pixels = Uint8ClampedArray<ArrayBuffer>;

export interface Ink {
  colour: Rgb;
  /** Up to 1. */
  opacity: number;
  /** Takes away what is there, whatever the colour. */
  isEraser: boolean;
}

/** Shows an area of the paper as it was before, with ink wherever the mask covers it. */
export function inkArea(before: Pixels, shown: Pixels, mask: Uint8Array, area: Area, ink: Ink) {
  const share = ink.opacity / 255;
  for (let row = area.top; row < area.bottom; row++) {
    const end = SIDE * row + area.right;
    for (let pixel = SIDE * row + area.left; pixel < end; pixel++)
      inkPixel(before, shown, 4 * pixel, share * (mask[pixel] ?? 0), ink);
  }
}

function inkPixel(before: Pixels, shown: Pixels, at: number, part: number, { colour, isEraser }: Ink) {
  const under = (before[at + 3] ?? 0) * (1 - part);
  const opacity = isEraser ? under : under + 255 * part;
  // Pixels without any colour are all alike, or a fill would stop where one had been.
  if (opacity < 0.5) return shown.fill(0, at, at + 4);
  // What is left of the old colour: all of it where the eraser went, or nothing.
  const old = isEraser || !part ? 1 : under / opacity;
  shown[at] = (before[at] ?? 0) * old + colour[0] * (1 - old);
  shown[at + 1] = (before[at + 1] ?? 0) * old + colour[1] * (1 - old);
  shown[at + 2] = (before[at + 2] ?? 0) * old + colour[2] * (1 - old);
  shown[at + 3] = opacity;
  return shown;
}
