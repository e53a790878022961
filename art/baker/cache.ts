import { randomUUID } from 'node:crypto';
import { existsSync, mkdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import sharp from 'sharp';
import type { Picture } from '../picture/renderer.ts';

/** Caches pictures by a hash of their model. Several processes may share the folder. */
const FOLDER = process.env.ART_CACHE ?? '.cache/art';

/** A picture without its transparent margins. The file contains the day above the night. */
export interface CachedPicture {
  /** A hash of everything that the picture depends on. */
  readonly key: string;
  readonly file: string;
  readonly width: number;
  readonly height: number;
  /** The point on the ground, in pixels from the top left corner. May lie outside. */
  readonly anchor: readonly [number, number];
}

export function findCached(key: string): CachedPicture | undefined {
  const description = `${FOLDER}/${key}.json`;
  if (!existsSync(description)) return undefined;
  return { key, file: `${FOLDER}/${key}.png`, ...JSON.parse(readFileSync(description, 'utf8')) };
}

export async function keep(key: string, picture: Picture): Promise<CachedPicture> {
  const { width, height, day, night } = picture;
  const { left, top, ...size } = visibleBounds([day, night], width, height);
  const looks = await Promise.all(
    [day, night].map((pixels) =>
      sharp(pixels, { raw: { width, height, channels: 4 } })
        .extract({ left, top, ...size })
        .raw()
        .toBuffer(),
    ),
  );
  const [across, down] = picture.anchor;
  return store(key, looks, { ...size, anchor: [across - left, down - top] });
}

/** Caches the raw pixels of a picture by day and by night. */
export async function store(
  key: string,
  looks: readonly Uint8Array[],
  description: Pick<CachedPicture, 'width' | 'height' | 'anchor'>,
): Promise<CachedPicture> {
  const file = `${FOLDER}/${key}.png`;
  mkdirSync(FOLDER, { recursive: true });
  const { width, height } = description;
  const stacked = { width, height: height * 2, channels: 4 } as const;
  const unfinished = `${file}.${randomUUID()}`;
  await sharp(Buffer.concat(looks), { raw: stacked }).png().toFile(unfinished);
  renameSync(unfinished, file);
  writeFileSync(`${FOLDER}/${key}.json`, JSON.stringify(description));
  return { key, file, ...description };
}

/** Bounds of the pixels that are visible by day or by night. */
function visibleBounds(looks: readonly Uint8Array[], width: number, height: number) {
  let [left, right, top, bottom] = [width, 0, height, 0];
  for (let y = 0; y < height; y++) {
    for (let x = 0; x < width; x++) {
      if (!looks.some((look) => (look[(y * width + x) * 4 + 3] ?? 0) > 3)) continue;
      left = Math.min(left, x);
      right = Math.max(right, x + 1);
      top = Math.min(top, y);
      bottom = Math.max(bottom, y + 1);
    }
  }
  return { left, top, width: right - left, height: bottom - top };
}
