import { existsSync, readFileSync, writeFileSync } from 'node:fs';
import sharp from 'sharp';
import { ATLASES, type AtlasName } from '../pages.ts';
import { type CachedPicture, store } from './cache.ts';

/**
 * Reads the atlas in the repository, and the hashes that its pictures were made from. Drawing takes minutes, so
 * pictures that are still valid are copied from here when the cache lacks them.
 */

export const ATLAS_FOLDER = 'public/vobblehall/zezo';
const HASHES_FILE = 'art/made-from.json';

export interface AtlasPage {
  readonly day: string;
  readonly night: string;
  readonly b: number;
  readonly h: number;
  readonly w?: readonly number[];
  /** Loaded after the first view. */
  readonly l?: number;
  readonly nm?: number;
  readonly nt?: number;
  /** Limited-edition furniture. */
  readonly vx?: number;
  /** The page that tells which colour each pixel takes. */
  readonly c?: string;
  /** The snow layer, at half the size. */
  readonly snow?: string;
  /** Copies at half the size, by day and by night. */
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
  /** Set if there is an icon. */
  readonly i?: number;
}

export interface AtlasIndex {
  readonly pages: readonly AtlasPage[];
  readonly sprites: Readonly<Record<string, AtlasSprite>>;
}

const read = (file: string) => (existsSync(file) ? JSON.parse(readFileSync(file, 'utf8')) : {});

export const finished = {
  atlases: new Map(
    (Object.keys(ATLASES) as AtlasName[]).map((name): [AtlasName, AtlasIndex] => [
      name,
      { pages: [], sprites: {}, ...read(`${ATLAS_FOLDER}/${name}.json`) },
    ]),
  ),
  /** Hashes by picture code. */
  keys: read(HASHES_FILE) as Readonly<Record<string, string>>,
};

/** The path of a picture that has a file of its own. */
export function ownFile(code: string): string {
  return `${ATLAS_FOLDER}/vault/${code.replace(/^fu_|_near$/g, '')}.webp`;
}

/** Copies a picture from the atlas to the cache, if its hash is still valid. */
export async function copyFromAtlas(code: string, key: string): Promise<CachedPicture | undefined> {
  if (finished.keys[code] === key && existsSync(ownFile(code))) return fromOwnFile(code, key);
  const atlas = [...finished.atlases.values()].find(({ sprites }) => sprites[code]);
  const sprite = atlas?.sprites[code];
  const page = sprite && atlas?.pages[sprite.p];
  if (!page || finished.keys[code] !== key) return undefined;
  const { x: left, y: top, w: width, h: height, ax, ay } = sprite;
  const looks = await Promise.all(
    // Without a night page, the day's is used twice.
    [page.day, page.nm ? page.day : page.night].map(async (file) => {
      const { data, info } = await decodePage(file);
      return sharp(data, { raw: info }).extract({ left, top, width, height }).raw().toBuffer();
    }),
  );
  return store(key, looks, { width, height, anchor: [ax, ay] });
}

async function fromOwnFile(code: string, key: string): Promise<CachedPicture> {
  const { data, info } = await unpack(ownFile(code));
  return store(key, [data, data], { width: info.width, height: info.height, anchor: [0, 0] });
}

const opened = new Map<string, ReturnType<typeof unpack>>();

/** Decodes each page only once. */
function decodePage(file: string): ReturnType<typeof unpack> {
  const cached = opened.get(file) ?? unpack(`${ATLAS_FOLDER}/${file}`);
  opened.set(file, cached);
  return cached;
}

function unpack(file: string) {
  return sharp(file).ensureAlpha().raw().toBuffer({ resolveWithObject: true });
}

export function writeHashes(keys: Readonly<Record<string, string>>): void {
  writeFileSync(HASHES_FILE, `${JSON.stringify(keys, null, 2)}\n`);
}
