import { PIXELS, PXPAL } from '../../../../../records/creations/art.ts';
import { type Rgb, rgb } from '../../../../map/light/colours.ts';
import { el } from '../../../../shared/elements.ts';
import { loadPicture } from '../../kit/packing.ts';
import type { Pixels } from './ink.ts';
import { SIDE } from './tips.ts';

const PALETTE = PXPAL.slice(0, -1).map(rgb);

function blank(side: number) {
  const canvas = el('canvas');
  canvas.width = canvas.height = side;
  const surface = canvas.getContext('2d', { willReadFrequently: true });
  if (!surface) throw new Error('No canvas');
  surface.imageSmoothingQuality = 'high';
  return surface;
}

/** Loads a picture, scaled to the paper. Rejects if it can't be loaded. */
export async function pixelsOf(address: string): Promise<Pixels> {
  const image = await loadPicture(address);
  const surface = blank(SIDE);
  surface.drawImage(image, 0, 0, SIDE, SIDE);
  return surface.getImageData(0, 0, SIDE, SIDE).data;
}

/** Converts the drawing to pixel art on white. Without it, erased areas would turn black. */
export function pixelArtOf(drawing: HTMLCanvasElement) {
  const surface = blank(PIXELS);
  surface.fillStyle = '#fff';
  surface.fillRect(0, 0, PIXELS, PIXELS);
  surface.drawImage(drawing, 0, 0, PIXELS, PIXELS);
  const { data } = surface.getImageData(0, 0, PIXELS, PIXELS);
  const digits = Array.from({ length: PIXELS * PIXELS }, (_, pixel) => {
    const [red = 0, green = 0, blue = 0] = data.subarray(4 * pixel, 4 * pixel + 3);
    return nearest([red, green, blue]).toString(16);
  });
  return digits.join('');
}

function nearest(colour: Rgb) {
  const distances = PALETTE.map((other) =>
    other.reduce((sum, part, index) => sum + (part - (colour[index] ?? 0)) ** 2, 0),
  );
  return distances.indexOf(Math.min(...distances));
}
