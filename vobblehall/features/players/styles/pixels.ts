import type { Sprite } from '../../../map/pictures/sprites.ts';

export type Page = ImageBitmap | HTMLCanvasElement;

const pages = new WeakMap<Page, ImageData>();

/** Reads a whole page, once: for each picture by itself the browser would take a millisecond and more. */
export function pixelsOf(page: Page): ImageData {
  const known = pages.get(page);
  if (known) return known;
  const canvas = document.createElement('canvas');
  Object.assign(canvas, { width: page.width, height: page.height });
  const surface = canvas.getContext('2d', { willReadFrequently: true }) as CanvasRenderingContext2D;
  surface.drawImage(page, 0, 0);
  const pixels = surface.getImageData(0, 0, page.width, page.height);
  pages.set(page, pixels);
  return pixels;
}

/** One picture of a page, at a place in an empty one that is as large as it must be. */
export function cutOut(
  page: Page,
  { x, y, w, h }: Sprite,
  size: { w: number; h: number },
  left = 0,
  top = 0,
) {
  const { data, width } = pixelsOf(page);
  const cut = new ImageData(size.w, size.h);
  for (let row = 0; row < h; row++) {
    const start = 4 * ((y + row) * width + x);
    cut.data.set(data.subarray(start, start + 4 * w), 4 * ((top + row) * size.w + left));
  }
  return cut;
}

/** Lays a picture over another one of the same size. */
export function layOver({ data: below }: ImageData, { data: above }: ImageData) {
  for (let start = 0; start < above.length; start += 4) {
    const cover = (above[start + 3] ?? 0) / 255;
    if (!cover) continue;
    const rest = ((below[start + 3] ?? 0) / 255) * (1 - cover);
    for (let channel = start; channel < start + 3; channel++)
      below[channel] = ((above[channel] ?? 0) * cover + (below[channel] ?? 0) * rest) / (cover + rest);
    below[start + 3] = 255 * (cover + rest);
  }
}
