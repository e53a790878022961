/*
 * Checks the baked atlas on disk against the catalogue, the page settings and the data of the city
 * and the shop. Each test reads an atlas's JSON index, where a sprite's `p` is the position of its
 * page in `pages`, and some also look at the image files. Nothing is drawn here, so a picture
 * newly added to an atlas page fails the first test until the atlas is written again.
 */
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import sharp from 'sharp';
import { expect, test } from 'vitest';
import { foundCity } from '../backend/city/founding/city.ts';
import { vaultItems } from '../backend/content/shops/vault-shop.ts';
import { ATLAS_FOLDER } from './baker/existing-atlas.ts';
import { CATALOGUE } from './catalogue.ts';
import { ATLASES, PAGES, type Page, type PageKind } from './pages.ts';

interface Sprite {
  x: number;
  y: number;
  w: number;
  h: number;
  p: number;
}

const read = (name: string) => JSON.parse(readFileSync(`${ATLAS_FOLDER}/${name}.json`, 'utf8'));
const atlas = read('atlas');
const names = Object.keys(ATLASES);

test.each(names)('%s holds every picture of the catalogue that belongs there and nothing else', (name) => {
  const views = CATALOGUE.flatMap((subject) => subject.views);
  const isIn = (page: Page) => {
    // Pages without an `atlas` setting belong to the one called `atlas`. Pages set `apart` may not
    // appear in any index.
    const { apart, atlas: own = 'atlas' }: PageKind = PAGES[page];
    return !apart && own === name;
  };
  const codes = views.flatMap(({ code, page }) => (isIn(page) ? code : []));
  expect(Object.keys(read(name).sprites).toSorted()).toEqual(codes.toSorted());
});

test('no building of a new city is on an atlas page that loads late', () => {
  // A code without a sprite gives undefined here and therefore does not count as late.
  const isLate = (code: string) => atlas.sprites[code] && atlas.pages[atlas.sprites[code].p].l;
  const built = new Set(foundCity(1).plots.map(({ item }) => item));
  expect([...built].filter(isLate)).toEqual([]);
});

test('all icons marked in the atlas exist as files', () => {
  const marked = Object.keys(atlas.sprites).filter((code) => atlas.sprites[code].i);
  // Compares whole lists, so a stray file fails just like a missing one.
  expect(readdirSync(`${ATLAS_FOLDER}/icons`)).toEqual(marked.map((code) => `${code}.webp`).toSorted());
});

test('limited furniture has large pictures, and atlas pages of its own', () => {
  const codes = vaultItems.map(({ code }) => code);
  expect(codes.filter((code) => !existsSync(`${ATLAS_FOLDER}/vault/${code}.webp`))).toEqual([]);
  const pageOf = (code: string) => atlas.pages[atlas.sprites[code].p];
  const pages = codes.flatMap((code) => [0, 1, 2, 3].map((turn) => pageOf(`fu_${code}_${turn}`)));
  expect(pages.every(({ vx }) => vx)).toBe(true);
  // An ordinary sofa as a counterexample: without it, the test would also pass if all pages were
  // flagged.
  expect(pageOf('fu_sofa_0').vx).toBeUndefined();
});

test.each(names)('every picture of %s lies inside its page and none over another', async (name) => {
  const { pages, sprites: places } = read(name);
  const sprites: [code: string, sprite: Sprite][] = Object.entries(places);
  for (const [index, page] of pages.entries()) {
    const { width = 0, height = 0 } = await sharp(`${ATLAS_FOLDER}/${page.day}`).metadata();
    expect(Math.max(width, height)).toBeLessThanOrEqual(2048);
    const members = sprites.filter(([, { p }]) => p === index);
    const outside = members.filter(([, { x, y, w, h }]) => x < 0 || y < 0 || x + w > width || y + h > height);
    // Two rectangles overlap only if they do so on both axes. Touching is allowed: x 0 with width
    // 10 does not cover x 10.
    const covered = members.filter(([code, a]) =>
      members.some(
        ([other, b]) =>
          other !== code && a.x < b.x + b.w && b.x < a.x + a.w && a.y < b.y + b.h && b.y < a.y + a.h,
      ),
    );
    expect([...outside, ...covered]).toEqual([]);
  }
});
