import type { Rgb } from '../../../../map/light/colours.ts';
import type { Pixels } from './ink.ts';
import { SIDE } from './tips.ts';

/** How much the pixels of an area may differ from the first one, as a sum over all channels. */
const COLOUR_TOLERANCE = 40;
const NEIGHBOUR_OFFSETS = [-1, 1, -SIDE, SIDE];

/** Fills all connected pixels of a similar colour, row by row. */
export function flood(before: Pixels, pixels: Pixels, start: number, colour: Rgb, opacity: number) {
  const old = before.slice(4 * start, 4 * start + 4);
  const full = Math.round(255 * opacity);
  const change = colour.reduce((sum, part, index) => sum + Math.abs(part - (old[index] ?? 0)), 0);
  if (change < 4 && old[3] === full) return;

  const visited = new Uint8Array(SIDE * SIDE);
  const belongs = (pixel: number) =>
    visited[pixel] === 0 && difference(before, pixel, old) <= COLOUR_TOLERANCE;
  const waiting = [start];
  for (let seed = waiting.pop(); seed !== undefined; seed = waiting.pop()) {
    const row = seed - (seed % SIDE);
    let pixel = seed;
    while (pixel > row && belongs(pixel - 1)) pixel--;
    // One pixel of each run above and below is enough to continue from.
    const runs = [-SIDE, SIDE].map((step) => ({ step, isRunning: false }));
    for (; pixel < row + SIDE && belongs(pixel); pixel++) {
      visited[pixel] = 1;
      pixels.set(colour, 4 * pixel);
      pixels[4 * pixel + 3] = Math.max(before[4 * pixel + 3] ?? 0, full);
      for (const run of runs) {
        const isNext = belongs(pixel + run.step);
        if (isNext && !run.isRunning) waiting.push(pixel + run.step);
        run.isRunning = isNext;
      }
    }
  }
  tintEdges(before, pixels, visited, old, colour);
}

/**
 * Blends the fill into the edges of lines. These pixels are a mix of the line's colour and the old one, which would
 * shine around the filled area. Pens have their full colour after a pixel or two, and brushes after many.
 */
function tintEdges(before: Pixels, pixels: Pixels, visited: Uint8Array, old: Pixels, colour: Rgb) {
  const distance = (pixel: number) => difference(before, pixel, old);
  const edge: number[] = [];
  const climb = (from: number) => {
    for (const step of NEIGHBOUR_OFFSETS) {
      const next = from + step;
      if (visited[next] !== 0 || distance(next) <= distance(from)) continue;
      visited[next] = 2;
      edge.push(next);
    }
  };
  for (let pixel = 0; pixel < visited.length; pixel++) if (visited[pixel] === 1) climb(pixel);
  for (const pixel of edge) climb(pixel);

  /** For each edge pixel, the pixel at which the line has its full colour. */
  const lines = new Map<number, number>();
  for (const pixel of edge.sort((one, other) => distance(other) - distance(one))) {
    const further = NEIGHBOUR_OFFSETS.map((step) => pixel + step).filter(
      (next) => distance(next) > distance(pixel),
    );
    const line = further
      .map((next) => lines.get(next))
      .find((next) => next && isMix(before, pixel, old, next));
    lines.set(pixel, line ?? pixel);
    if (!line) continue;
    const part = 1 - distance(pixel) / distance(line);
    for (const [index, ink] of colour.entries()) {
      const at = 4 * pixel + index;
      pixels[at] = (before[at] ?? 0) + part * (ink - (old[index] ?? 0));
    }
  }
}

/** Whether a pixel is a mix of the old colour and a line's. */
function isMix(pixels: Pixels, pixel: number, old: Pixels, line: number) {
  const part = difference(pixels, pixel, old) / difference(pixels, line, old);
  const mixed = old.map((channel, index) => channel + part * ((pixels[4 * line + index] ?? 0) - channel));
  return difference(pixels, pixel, mixed) <= COLOUR_TOLERANCE;
}

function difference(pixels: Pixels, pixel: number, other: Pixels) {
  const at = 4 * pixel;
  return (
    Math.abs((pixels[at] ?? 0) - (other[0] ?? 0)) +
    Math.abs((pixels[at + 1] ?? 0) - (other[1] ?? 0)) +
    Math.abs((pixels[at + 2] ?? 0) - (other[2] ?? 0)) +
    Math.abs((pixels[at + 3] ?? 0) - (other[3] ?? 0))
  );
}
