import { existsSync, readFileSync, writeFileSync } from 'node:fs';
import sharp from 'sharp';
import { BOOKS, type Book } from '../pages.ts';
import { type KeptPicture, store } from './cache.ts';

/**
 * The atlas as it lies in the repository, with what each of its pictures was made from. A picture takes minutes to
 * draw: whoever has none kept takes those that still fit from here, and pages on which nothing has changed stay.
 */

export const ATLAS_FOLDER = 'public/vobblehall/zezo';
const MADE_FROM = 'art/made-from.json';

export interface AtlasPage {
  readonly day: string;
  readonly night: string;
  readonly b: number;
  readonly h: number;
  readonly w?: readonly number[];
  /** Loaded once the city is seen. */
  readonly l?: number;
  readonly nm?: number;
  readonly nt?: number;
  /** Furniture of which only a few pieces exist. */
  readonly vx?: number;
  /** Where the clothes are on it. */
  readonly c?: string;
  /** What lies on its pictures when it has snowed, at half their size. */
  readonly snow?: string;
  /** The page at half its size, by day and by night. */
  readonly small?: { readonly d: string; readonly n: string };
}

export interface AtlasSprite {
  readonly x: number;
  readonly y: number;
  readonly w: number;
  readonly h: number;
  readonly ax: number;
  readonly ay: number;
  readonly p: number;
  /** It has a small picture for tiles. */
  readonly i?: number;
}

export interface Written {
  readonly pages: readonly AtlasPage[];
  readonly sprites: Readonly<Record<string, AtlasSprite>>;
}

const read = (file: string) => (existsSync(file) ? JSON.parse(readFileSync(file, 'utf8')) : {});

export const finished = {
  books: new Map(
    (Object.keys(BOOKS) as Book[]).map((book): [Book, Written] => [
      book,
      { pages: [], sprites: {}, ...read(`${ATLAS_FOLDER}/${book}.json`) },
    ]),
  ),
  /** The key of each picture by its code. */
  keys: read(MADE_FROM) as Readonly<Record<string, string>>,
};

/** Where a picture lies that is a file of its own. */
export function ownFile(code: string): string {
  return `${ATLAS_FOLDER}/vault/${code.replace(/^fu_|_near$/g, '')}.webp`;
}

/** The picture of this code, if it was made from the same as the one that is asked for. */
export async function fromAtlas(code: string, key: string): Promise<KeptPicture | undefined> {
  if (finished.keys[code] === key && existsSync(ownFile(code))) return fromOwnFile(code, key);
  const book = [...finished.books.values()].find(({ sprites }) => sprites[code]);
  const sprite = book?.sprites[code];
  const page = sprite && book?.pages[sprite.p];
  if (!page || finished.keys[code] !== key) return undefined;
  const { x: left, y: top, w: width, h: height, ax, ay } = sprite;
  const looks = await Promise.all(
    // A page without a night of its own has the same picture twice.
    [page.day, page.nm ? page.day : page.night].map(async (file) => {
      const { data, info } = await pixelsOf(file);
      return sharp(data, { raw: info }).extract({ left, top, width, height }).raw().toBuffer();
    }),
  );
  return store(key, looks, { width, height, anchor: [ax, ay] });
}

async function fromOwnFile(code: string, key: string): Promise<KeptPicture> {
  const { data, info } = await unpack(ownFile(code));
  return store(key, [data, data], { width: info.width, height: info.height, anchor: [0, 0] });
}

const opened = new Map<string, ReturnType<typeof unpack>>();

/** Each page is unpacked only once. */
function pixelsOf(file: string): ReturnType<typeof unpack> {
  const known = opened.get(file) ?? unpack(`${ATLAS_FOLDER}/${file}`);
  opened.set(file, known);
  return known;
}

function unpack(file: string) {
  return sharp(file).ensureAlpha().raw().toBuffer({ resolveWithObject: true });
}

export function rememberKeys(keys: Readonly<Record<string, string>>): void {
  writeFileSync(MADE_FROM, `${JSON.stringify(keys, null, 2)}\n`);
}
