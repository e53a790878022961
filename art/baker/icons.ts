import { existsSync, mkdirSync, readdirSync, rmSync } from 'node:fs';
import sharp from 'sharp';
import { CATALOGUE, stretchOf } from '../catalogue.ts';
import { PAGES, resolutionOf } from '../pages.ts';
import type { CachedPicture } from './cache.ts';
import { ATLAS_FOLDER, type AtlasSprite, finished } from './existing-atlas.ts';

/** Small pictures for lists of buildings, which would otherwise load whole pages. */

const FOLDER = `${ATLAS_FOLDER}/icons`;
const SIZE = { width: 200, height: 144 };
const MARGIN = 3;
/** Icon pixels per map pixel. Keeps small objects smaller than houses, but visible. */
const MAX_SCALE = 3.2;
const MAX_VEHICLE_SCALE = 6;
const QUALITY = { quality: 75, alphaQuality: 80, smartSubsample: true, effort: 6 };

/** Writes changed icons, and flags the sprites that have one. */
export async function writeIcons(
  pictures: ReadonlyMap<string, CachedPicture>,
  sprites: Record<string, AtlasSprite>,
): Promise<void> {
  mkdirSync(FOLDER, { recursive: true });
  const files = new Set<string>();
  for (const { code, page, part } of CATALOGUE.flatMap(({ views }) => views)) {
    const picture = pictures.get(code);
    const sprite = sprites[code];
    // Variants have no icons, such as animation frames.
    if (!picture || !sprite || part || !('hasIcons' in PAGES[page])) continue;
    const file = `${code}.webp`;
    files.add(file);
    sprites[code] = { ...sprite, i: 1 };
    if (finished.keys[code] === picture.key && existsSync(`${FOLDER}/${file}`)) continue;
    await writeIcon(code, picture, resolutionOf(page)).toFile(`${FOLDER}/${file}`);
  }
  for (const file of readdirSync(FOLDER)) if (!files.has(file)) rmSync(`${FOLDER}/${file}`);
}

/** Scales the day picture to fit, and centres it. */
function writeIcon(code: string, { file, width, height }: CachedPicture, resolution: number) {
  const [across, up] = stretchOf(code);
  const [w, h] = [(width * across) / resolution, (height * up) / resolution];
  const most = /^(boat|jet)_/.test(code) ? MAX_VEHICLE_SCALE : MAX_SCALE;
  const scale = Math.min((SIZE.width - 2 * MARGIN) / w, (SIZE.height - 2 * MARGIN) / h, most);
  const size = { width: Math.round(w * scale), height: Math.round(h * scale) };
  const [left, top] = [
    Math.floor((SIZE.width - size.width) / 2),
    Math.floor((SIZE.height - size.height) / 2),
  ];
  return sharp(file)
    .extract({ left: 0, top: 0, width, height })
    .resize({ ...size, fit: 'fill' })
    .extend({
      ...{ left, top, right: SIZE.width - size.width - left, bottom: SIZE.height - size.height - top },
      background: '#0000',
    })
    .webp(QUALITY);
}
