import { type BodyPart, CLOTHES, GREY } from '../../../../records/players/clothes.ts';
import { rgb } from '../../../map/light/colours.ts';
import type { Look, Sprite } from '../../../map/pictures/sprites.ts';
import type { Attire } from './attire.ts';
import type { PlayersPage } from './players-pages.ts';

/** One of the sprites that a player is composed of. */
export interface Layer {
  sprite: Sprite;
  page: PlayersPage;
}

/**
 * Factors that colour the grey sprites by day and by night: red, green and blue for each part in `CLOTHES`. The first
 * three are for pixels that keep their colour.
 */
export type Palette = Record<Look, Float32Array>;

/** The colours of glasses and shades, by their index in `LOOK.acc`. */
const LENSES = new Map([
  [1, '#cfe4f2'],
  [2, '#17181f'],
]);
const COVER = CLOTHES.indexOf('cover') + 1;
/** Players keep some of their colour at night. */
const MOONLIGHT = [0.56, 0.61, 0.83];

/**
 * Canvases to paint on: for the map, for shops and for rooms. The browser copies the whole canvas after a change, so
 * the smallest one that fits is used.
 */
const sharedCanvases = [newCanvas(48, 96), newCanvas(128, 256), newCanvas(256, 384)] as const;

function newCanvas(width: number, height: number) {
  const canvas = document.createElement('canvas');
  Object.assign(canvas, { width, height });
  return { canvas, image: new ImageData(width, height) };
}

export function hasGlasses({ acc }: Attire) {
  return LENSES.has(acc);
}

export function paletteOf({ colours, acc }: Attire): Palette {
  const all: Partial<Record<BodyPart, string>> = { ...colours, lens: LENSES.get(acc) ?? '#ffffff' };
  const factors = CLOTHES.flatMap((part) => rgb(all[part] ?? '#ffffff').map((channel) => channel / GREY));
  const d = new Float32Array([1, 1, 1, ...factors]);
  return { d, n: d.map((factor, index) => factor * (MOONLIGHT[index % 3] as number)) };
}

/**
 * Composes layers, from the lowest to the highest, and colours their parts. The result is in the upper left corner of a
 * shared canvas, which the next call overwrites.
 */
export function paintLayers({ w, h, ax, ay }: Sprite, layers: Layer[], palette: Float32Array) {
  const isLarge = ({ image }: (typeof sharedCanvases)[number]) => w <= image.width && h <= image.height;
  const { canvas, image } = sharedCanvases.find(isLarge) ?? sharedCanvases[2];
  image.data.fill(0);
  for (const { sprite, page } of layers) {
    for (let row = 0; row < sprite.h; row++) {
      const from = (sprite.y + row) * page.width + sprite.x;
      const to = (ay - sprite.ay + row) * image.width + ax - sprite.ax;
      layRow(image.data, to, page, from, sprite.w, palette);
    }
  }
  canvas.getContext('2d', { willReadFrequently: true })?.putImageData(image, 0, 0);
  return canvas;
}

/** Allocates nothing per pixel, as a crowd needs thousands of pictures. */
function layRow(
  onto: Uint8ClampedArray,
  to: number,
  { colours, parts }: PlayersPage,
  from: number,
  length: number,
  palette: Float32Array,
) {
  for (let column = 0; column < length; column++) {
    const source = 4 * (from + column);
    const alpha = colours[source + 3] as number;
    const part = parts[from + column] as number;
    if (!alpha || part === COVER) continue;
    const target = 4 * (to + column);
    const cover = alpha / 255;
    const rest = ((onto[target + 3] as number) / 255) * (1 - cover);
    const whole = cover + rest;
    const over = cover / whole;
    for (let channel = 0; channel < 3; channel++) {
      const colour = (colours[source + channel] as number) * (palette[3 * part + channel] as number);
      onto[target + channel] = colour * over + (onto[target + channel] as number) * (1 - over);
    }
    onto[target + 3] = 255 * whole;
  }
}
