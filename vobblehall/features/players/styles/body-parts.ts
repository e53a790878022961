import { type BodyPart, CLOTHES, CLOTHES_STEP } from '../../../../records/clothes.ts';
import { fetchPicture, pictureArrived, SPR, type Sprite } from '../../../map/pictures/sprites.ts';
import { cutOut } from './pixels.ts';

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

function readParts(page: ImageBitmap, sprite: Sprite): BodyParts {
  const { w, h, ay } = sprite;
  const { data } = cutOut(page, sprite, sprite);
  const partAt = (pixel: number) => CLOTHES[Math.round((data[4 * pixel] ?? 0) / CLOTHES_STEP) - 1];
  let highest = 0;
  while (highest < w * h && partAt(highest) !== 'head') highest++;
  return { partAt, brightnessAt: (pixel) => data[4 * pixel + 1] ?? 0, tall: ay - Math.floor(highest / w) };
}
