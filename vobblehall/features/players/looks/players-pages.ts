import { CLOTHES_STEP } from '../../../../records/players/clothes.ts';
import { fetchPicture, pictureArrived, SPR, type Sprite, sprPage } from '../../../map/pictures/sprites.ts';

/** A page with players in grey. */
export interface PlayersPage {
  width: number;
  /** Red, green, blue and alpha. */
  colours: Uint8ClampedArray;
  /** Which part of a player each pixel shows: its place in `CLOTHES`, from 1 on. */
  parts: Uint8Array;
}

const pages = new Map<string, PlayersPage | null>();

/** Nothing until the page is there, for which the first call asks. */
export function playersPage({ p }: Sprite): PlayersPage | undefined {
  const file = SPR.pages[p]?.c;
  if (!file) return undefined;
  const known = pages.get(file);
  if (known === undefined) void load(file, p);
  return known ?? undefined;
}

async function load(file: string, page: number) {
  pages.set(file, null);
  try {
    const [clothes] = await Promise.all([fetchPicture(file, 'low'), sprPage(page, 'd')]);
    const picture = SPR.D[page];
    if (!picture) throw new Error(`${file} without its picture`);
    pages.set(file, readPage(picture, clothes));
    pictureArrived(page, 'd');
  } catch {
    setTimeout(() => pages.delete(file), 10_000);
  }
}

/** Reads a page and the one that tells where the clothes on it are. */
export function readPage(picture: ImageBitmap | HTMLCanvasElement, clothes: ImageBitmap): PlayersPage {
  return { width: picture.width, colours: pixelsOf(picture), parts: partsOf(pixelsOf(clothes)) };
}

function partsOf(pixels: Uint8ClampedArray) {
  return Uint8Array.from({ length: pixels.length / 4 }, (_, pixel) =>
    Math.round((pixels[4 * pixel] ?? 0) / CLOTHES_STEP),
  );
}

/** Reads a whole page at once: for each picture by itself the browser would take a millisecond and more. */
function pixelsOf(page: ImageBitmap | HTMLCanvasElement) {
  const canvas = document.createElement('canvas');
  Object.assign(canvas, { width: page.width, height: page.height });
  const surface = canvas.getContext('2d', { willReadFrequently: true }) as CanvasRenderingContext2D;
  surface.drawImage(page, 0, 0);
  return surface.getImageData(0, 0, page.width, page.height).data;
}
