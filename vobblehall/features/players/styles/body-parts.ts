import { type BodyPart, CLOTHES, CLOTHES_STEP } from '../../../../records/clothes.ts';
import { fetchPicture, pictureArrived, SPR, type Sprite } from '../../../map/pictures/sprites.ts';

/** What a person's picture shows, pixel by pixel. */
export interface BodyParts {
  partAt(pixel: number): BodyPart | undefined;
  /** Of the colour there in full light, from 0 to 255. */
  brightnessAt(pixel: number): number;
  /** From the soles to the top of the head, in pixels. */
  tall: number;
}

const pages = new Map<string, ImageBitmap | null>();
const known = new WeakMap<Sprite, BodyParts>();

/** Nothing until the page that tells it is there, for which the first call asks. */
export function bodyParts(sprite: Sprite): BodyParts | undefined {
  const file = SPR.pages[sprite.p]?.c;
  const page = file && pages.get(file);
  if (page) {
    const parts = known.get(sprite) ?? readParts(page, sprite);
    known.set(sprite, parts);
    return parts;
  }
  if (file && !pages.has(file)) void load(file, sprite.p);
  return undefined;
}

async function load(file: string, people: number) {
  pages.set(file, null);
  try {
    pages.set(file, await fetchPicture(file));
    pictureArrived(people, 'd');
  } catch {
    setTimeout(() => pages.delete(file), 10_000);
  }
}

function readParts(page: ImageBitmap, { x, y, w, h, ay }: Sprite): BodyParts {
  const canvas = document.createElement('canvas');
  Object.assign(canvas, { width: w, height: h });
  const surface = canvas.getContext('2d', { willReadFrequently: true }) as CanvasRenderingContext2D;
  surface.drawImage(page, x, y, w, h, 0, 0, w, h);
  const { data } = surface.getImageData(0, 0, w, h);
  const partAt = (pixel: number) => CLOTHES[Math.round((data[4 * pixel] ?? 0) / CLOTHES_STEP) - 1];
  const highest = Array.from({ length: w * h }, (_, pixel) => pixel).find(
    (pixel) => partAt(pixel) === 'head',
  );
  return {
    partAt,
    brightnessAt: (pixel) => data[4 * pixel + 1] ?? 0,
    tall: ay - Math.floor((highest ?? 0) / w),
  };
}
