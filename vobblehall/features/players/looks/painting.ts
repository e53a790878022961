import { type BodyPart, CLOTHES, GREY } from '../../../../records/players/clothes.ts';
import { rgb } from '../../../map/light/colours.ts';
import type { Look, Sprite } from '../../../map/pictures/sprites.ts';
import type { Attire } from './attire.ts';
import type { PlayersPage } from './players-pages.ts';

/** One of the pictures that a player is put together from. */
export interface Layer {
  sprite: Sprite;
  page: PlayersPage;
}

/** What grey becomes by day or by night: factors for red, green and blue of each part, as `CLOTHES` has them, from 1 on. */
export type Palette = Record<Look, Float32Array>;

/** By the extra's place in the look editor: glasses, then shades. */
const LENSES = new Map([
  [1, '#cfe4f2'],
  [2, '#17181f'],
]);
const COVER = CLOTHES.indexOf('cover') + 1;
/** People keep some of their colour by night. */
const MOONLIGHT = [0.56, 0.61, 0.83];

/**
 * Each picture is painted here first: on the map, in shops and in rooms. The browser copies the whole canvas when something on it
 * has changed, so it is no larger than it must be.
 */
const EASELS = [easel(48, 96), easel(128, 256), easel(256, 384)] as const;

function easel(width: number, height: number) {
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
 * Lays pictures over each other, the lowest one first, and gives each part its colour in the light that falls on it. The
 * result lies in the upper left corner of a canvas that the next one is painted on.
 */
export function paintLayers({ w, h, ax, ay }: Sprite, layers: Layer[], palette: Float32Array) {
  const isLarge = ({ image }: (typeof EASELS)[number]) => w <= image.width && h <= image.height;
  const { canvas, image } = EASELS.find(isLarge) ?? EASELS[2];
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

/** A crowd has thousands of pictures, so nothing here is made for each pixel. */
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
