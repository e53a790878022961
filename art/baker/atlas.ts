/*
 * Turns cached pictures into packed pages by day and night, single files for pictures that stand
 * apart, and a JSON index for each atlas. For each group of sprites, `writeAtlas` either takes
 * over the existing pages or packs and draws new ones. The page and sprite records then go through
 * the steps for clothes, snow, small pages and icons before the index is written. What may be
 * reused depends on the hashes in `finished`, so the new hashes are saved last, once the files
 * they describe exist.
 */
import { existsSync, mkdirSync, readdirSync, rmSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';
import sharp from 'sharp';
import { CATALOGUE } from '../catalogue.ts';
import { ATLASES, type AtlasName, PAGES, type Page, type PageKind } from '../pages.ts';
import type { CachedPicture } from './cache.ts';
import { writeClothes } from './clothes.ts';
import {
  ATLAS_FOLDER,
  type AtlasIndex,
  type AtlasPage,
  type AtlasSprite,
  finished,
  ownFile,
  writeHashes,
} from './existing-atlas.ts';
import { writeIcons } from './icons.ts';
import { type Placement, pack } from './pack.ts';
import { writeSmallPages } from './small-pages.ts';
import { writeSnow } from './snow.ts';

/** Writes the atlas pages that the game loads, and the files that list their sprites. */

/** Width and height of pictures that have a file of their own. */
const SINGLE_SIZE = 360;
const QUALITY = { quality: 88, alphaQuality: 95, smartSubsample: true, effort: 6 };

interface Sprite extends CachedPicture {
  readonly code: string;
}

/** Pages and their sprites, whose page numbers count from the first of these pages. */
interface PageGroup {
  /**
   * A sprite's `p` is an index into this list until `writeAtlas` shifts it to the position in the
   * whole atlas.
   */
  readonly pages: readonly AtlasPage[];
  readonly sprites: readonly (readonly [code: string, sprite: AtlasSprite])[];
}

export async function writeAtlases(pictures: ReadonlyMap<string, CachedPicture>): Promise<void> {
  mkdirSync(ATLAS_FOLDER, { recursive: true });
  const alone = (Object.keys(PAGES) as Page[])
    .filter(hasOwnFiles)
    .flatMap((page) => spritesOf(page, pictures));
  for (const sprite of alone) await writeSinglePicture(sprite);
  const atlases: AtlasIndex[] = [];
  for (const name of Object.keys(ATLASES) as AtlasName[]) atlases.push(await writeAtlas(name, pictures));
  // Collects the files still in use. Missing clothes, snow and small pages fall back to `day`,
  // which a set holds only once, and a page with `nm` has no night file to keep.
  const files = new Set(
    atlases.flatMap(({ pages }) =>
      pages.flatMap(({ day, night, nm, c = day, snow = day, small = { d: day, n: day } }) => [
        ...[day, nm ? day : night, c, snow],
        ...Object.values(small),
      ]),
    ),
  );
  // Runs after all atlases are written, because the pages of one would look like leftovers to
  // another. The pattern spares the indexes and the folders for icons and single pictures.
  for (const file of readdirSync(ATLAS_FOLDER))
    if (/^atlas-.*\.webp$/.test(file) && !files.has(file)) rmSync(`${ATLAS_FOLDER}/${file}`);
  const codes = [...atlases.flatMap(({ sprites }) => Object.keys(sprites)), ...alone.map(({ code }) => code)];
  writeHashes(Object.fromEntries(codes.map((code) => [code, pictures.get(code)?.key ?? ''])));
}

async function writeAtlas(
  name: AtlasName,
  pictures: ReadonlyMap<string, CachedPicture>,
): Promise<AtlasIndex> {
  const pages: AtlasPage[] = [];
  const sprites: Record<string, AtlasSprite> = {};
  for (const page of Object.keys(PAGES) as Page[]) {
    if (hasOwnFiles(page) || atlasOf(page) !== name) continue;
    for (const [file, members] of groupByFile(page, spritesOf(page, pictures))) {
      const reused = reusePages(page, file, members, pictures);
      const written = reused ?? (await writePages(page, file, members));
      // Shifts page numbers from the group to the atlas: with 5 pages already listed, a sprite on
      // page 1 of its group gets 6. This has to come before the push, which changes
      // `pages.length`.
      for (const [code, sprite] of written.sprites) sprites[code] = { ...sprite, p: pages.length + sprite.p };
      pages.push(...written.pages);
    }
  }
  // Needs the final page numbers, since it finds each sprite's page through `p`. It replaces
  // records in `pages` in place.
  await writeClothes(pages, sprites);
  await writeSnow(pages, sprites);
  if (name === 'atlas') {
    await writeSmallPages(pages);
    await writeIcons(pictures, sprites);
  }
  // Gives each page and sprite a line of its own, so a moved sprite changes one line of the index.
  const rows = (list: readonly string[]) => `\n${list.join(',\n')}\n`;
  const pageRows = rows(pages.map((page) => JSON.stringify(page)));
  const spriteRows = rows(
    Object.entries(sprites).map((entry) => entry.map((part) => JSON.stringify(part)).join(':')),
  );
  writeFileSync(
    `${ATLAS_FOLDER}/${name}.json`,
    `{"R":${ATLASES[name]},"pages":[${pageRows}],"sprites":{${spriteRows}}}\n`,
  );
  return { pages, sprites };
}

function atlasOf(page: Page): AtlasName {
  return (PAGES[page] as PageKind).atlas ?? 'atlas';
}

function hasOwnFiles(page: Page): boolean {
  // Looks for the key, not its value: a page kind that shares atlas pages must leave `apart` out
  // altogether.
  return 'apart' in PAGES[page];
}

/** Writes the day picture into a square file, scaled to fit. */
async function writeSinglePicture({ code, key, file, width, height }: Sprite): Promise<void> {
  if (finished.keys[code] === key && existsSync(ownFile(code))) return;
  mkdirSync(dirname(ownFile(code)), { recursive: true });
  const fit = { width: SINGLE_SIZE, height: SINGLE_SIZE, fit: 'contain', background: '#0000' } as const;
  // The cached file has the night below the day, so only its upper half is taken. A day picture of
  // 720 x 360 px becomes 360 x 180 px, with 90 transparent rows above and below.
  const { size } = await sharp(file)
    .extract({ left: 0, top: 0, width, height })
    .resize(fit)
    .webp(QUALITY)
    .toFile(ownFile(code));
  console.log(`${ownFile(code)}: ${Math.round(size / 1024)} KB`);
}

/** Groups sprites that share pages, by the start of the pages' file names. */
function groupByFile(page: Page, members: readonly Sprite[]): [file: string, members: readonly Sprite[]][] {
  const { file, isSplit }: PageKind = PAGES[page];
  if (!isSplit) return [[file, members]];
  // The part of the code before the first underscore: `fu_sofa_0` gives `fu`.
  const nameOf = ({ code }: Sprite) => code.split('_')[0];
  // Each name gets pages of its own, so a changed picture causes only the pages of its own group
  // to be drawn again.
  return [...new Set(members.map(nameOf))].map((name) => [
    `${file}${name}-`,
    members.filter((sprite) => nameOf(sprite) === name),
  ]);
}

/** Returns the existing pages if none of their pictures has changed. Removed pictures leave a gap. */
function reusePages(
  page: Page,
  file: string,
  members: readonly Sprite[],
  pictures: ReadonlyMap<string, CachedPicture>,
): PageGroup | undefined {
  // A single new or changed picture is enough to pack the whole group again, as its size may no
  // longer fit its place.
  if (members.some(({ code, key }) => finished.keys[code] !== key)) return undefined;
  const codes = new Set(members.map(({ code }) => code));
  const atlas = finished.atlases.get(atlasOf(page));
  if (!atlas) return undefined;
  const reused = Object.entries(atlas.sprites).filter(([code]) => codes.has(code));
  // The old page numbers in order of first use. Their positions in this list become the new
  // numbers: if the group was on pages 7 and 9, these turn into 0 and 1.
  const numbers = [...new Set(reused.map(([, { p }]) => p))];
  // A picture that has moved to another page would stay on this one, too, and be downloaded twice.
  const isLeft = ([code, { p }]: [string, AtlasSprite]) =>
    numbers.includes(p) && !codes.has(code) && pictures.has(code);
  if (Object.entries(atlas.sprites).some(isLeft)) return undefined;
  const pages = numbers.flatMap((number) => {
    const { day, night, h, c, snow, small } = atlas.pages[number] as AtlasPage;
    // The marks of painted parts may change without the picture, so these pages are always written again.
    const isMarked = c && !('isPainted' in PAGES[page]);
    // Loading flags come from the current settings, not from the old record, so a change to when a
    // page loads needs no new drawing.
    return {
      day,
      night,
      ...loadingFlags(page),
      h,
      ...(isMarked && { c }),
      ...(snow && { snow }),
      ...(small && { small }),
    };
  });
  const start = `atlas-day-${file}`;
  // The old file names must be the ones this group would get now. A group whose prefix has changed
  // is drawn again under its new name.
  if (!pages.every(({ day }) => day.replace(/\d+\.webp$/, '') === start)) return undefined;
  // Drops the icon flag `i`, which `writeIcons` sets again for sprites that still have an icon.
  return {
    pages,
    sprites: reused.map(([code, { i, ...sprite }]) => [code, { ...sprite, p: numbers.indexOf(sprite.p) }]),
  };
}

/** Flags that tell the game when to load a page, and how to use it. */
function loadingFlags(page: Page): Pick<AtlasPage, 'b' | 'w' | 'l' | 'nm' | 'nt' | 'vx'> {
  const { isBack, worlds, isDeferred, alwaysNoon, alwaysNight, isVault }: PageKind = PAGES[page];
  // Only `b` is written in any case; the other flags are left out when off, so readers find
  // undefined rather than 0.
  return {
    b: isBack ? 1 : 0,
    ...(worlds && { w: worlds }),
    ...(isDeferred && { l: 1 }),
    ...(alwaysNoon && { nm: 1 }),
    ...(alwaysNight && { nt: 1 }),
    ...(isVault && { vx: 1 }),
  };
}

async function writePages(page: Page, file: string, members: readonly Sprite[]): Promise<PageGroup> {
  const pages: AtlasPage[] = [];
  const sprites: [code: string, sprite: AtlasSprite][] = [];
  for (const [index, places] of pack(members).entries()) {
    const [day, night] = [`atlas-day-${file}${index}.webp`, `atlas-night-${file}${index}.webp`];
    const height = await writePage(places, 'day', day);
    // The record below names a night file even if none is written here. Readers must check `nm`
    // first and use the day instead, as `copyFromAtlas` does.
    if (!('alwaysNoon' in PAGES[page])) await writePage(places, 'night', night);
    for (const { item, x, y } of places) {
      const [ax, ay] = item.anchor;
      sprites.push([item.code, { x, y, w: item.width, h: item.height, ax, ay, p: index }]);
    }
    pages.push({ day, night, ...loadingFlags(page), h: height });
  }
  return { pages, sprites };
}

function spritesOf(page: Page, pictures: ReadonlyMap<string, CachedPicture>): Sprite[] {
  return CATALOGUE.flatMap(({ views }) => views).flatMap((view) => {
    // Views without a picture are skipped, so an incomplete map leads to an atlas that lacks them.
    const picture = pictures.get(view.code);
    return picture && view.page === page ? [{ ...picture, code: view.code }] : [];
  });
}

/** Returns the height of the page. */
async function writePage(
  places: readonly Placement<Sprite>[],
  look: 'day' | 'night',
  file: string,
): Promise<number> {
  // The page is just large enough for its pictures: one at x 100 that is 50 px wide needs a width
  // of 150. An empty list would give -Infinity, so there must be at least one place.
  const width = Math.max(...places.map(({ item, x }) => x + item.width));
  const height = Math.max(...places.map(({ item, y }) => y + item.height));
  // Starts as zeros, which leaves the gaps between pictures transparent.
  const page = Buffer.alloc(width * height * 4);
  for (const { item, x, y } of places) {
    const pixels = await sharp(item.file).ensureAlpha().raw().toBuffer();
    const rowLength = item.width * 4;
    // The night begins `item.height` rows down in the cached file.
    const first = look === 'day' ? 0 : item.height;
    for (let row = 0; row < item.height; row++) {
      const start = (first + row) * rowLength;
      // Copies row by row, because rows of the page are longer than those of the picture. On a
      // page 100 px wide, a picture at x 2, y 1 starts at byte (100 + 2) * 4 = 408.
      pixels.copy(page, ((y + row) * width + x) * 4, start, start + rowLength);
    }
  }
  const { size } = await sharp(page, { raw: { width, height, channels: 4 } })
    .webp(QUALITY)
    .toFile(`${ATLAS_FOLDER}/${file}`);
  console.log(`${file}: ${width} x ${height} px, ${places.length} pictures, ${Math.round(size / 1024)} KB`);
  return height;
}
