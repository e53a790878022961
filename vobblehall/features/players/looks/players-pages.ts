import { CLOTHES_STEP } from '../../../../records/players/clothes.ts';
import { fetchPicture, pictureArrived, SPR, type Sprite, sprPage } from '../../../map/pictures/sprites.ts';

/** An atlas page with players in grey. */
export interface PlayersPage {
  width: number;
  /** RGBA. */
  colours: Uint8ClampedArray;
  /** The part of a player that each pixel shows: its index in `CLOTHES`, plus 1. */
  parts: Uint8Array;
}

const pages = new Map<string, PlayersPage | null>();

/** Returns undefined until the page is loaded, which the first call starts. */
export function playersPage({ p }: Sprite): PlayersPage | undefined {
  const file = SPR.pages[p]?.c;
  if (!file) return undefined;
  const cached = pages.get(file);
  if (cached === undefined) void load(file, p);
  return cached ?? undefined;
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

/** `clothes` marks the parts on the page. */
export function readPage(picture: ImageBitmap | HTMLCanvasElement, clothes: ImageBitmap): PlayersPage {
  return { width: picture.width, colours: pixelsOf(picture), parts: partsOf(pixelsOf(clothes)) };
}

function partsOf(pixels: Uint8ClampedArray) {
  return Uint8Array.from({ length: pixels.length / 4 }, (_, pixel) =>
    Math.round((pixels[4 * pixel] ?? 0) / CLOTHES_STEP),
  );
}

/** Reads the whole page at once, as the browser takes at least a millisecond for each call. */
function pixelsOf(page: ImageBitmap | HTMLCanvasElement) {
  const canvas = document.createElement('canvas');
  Object.assign(canvas, { width: page.width, height: page.height });
  const surface = canvas.getContext('2d', { willReadFrequently: true }) as CanvasRenderingContext2D;
  surface.drawImage(page, 0, 0);
  return surface.getImageData(0, 0, page.width, page.height).data;
}
