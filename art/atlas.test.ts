import { existsSync, readFileSync } from 'node:fs';
import sharp from 'sharp';
import { expect, test } from 'vitest';
import { vaultItems } from '../backend/content/shops/vault-shop.ts';
import { ATLAS_FOLDER } from './baker/finished.ts';
import { CATALOGUE, PAGES, type Page } from './catalogue.ts';

interface Sprite {
  x: number;
  y: number;
  w: number;
  h: number;
  p: number;
}

const atlas = JSON.parse(readFileSync(`${ATLAS_FOLDER}/atlas.json`, 'utf8'));
const sprites: [code: string, sprite: Sprite][] = Object.entries(atlas.sprites);

test('the atlas holds every picture of the catalogue and nothing else', () => {
  const views = CATALOGUE.flatMap((subject) => subject.views);
  const isAlone = (page: Page) => 'apart' in PAGES[page];
  const codes = views.flatMap(({ code, page }) => (isAlone(page) ? [] : code));
  expect(sprites.map(([code]) => code).toSorted()).toEqual(codes.toSorted());
});

test('whatever exists only a few times has a large picture, and a page that other furniture leaves alone', () => {
  const codes = vaultItems.map(({ code }) => code);
  expect(codes.filter((code) => !existsSync(`${ATLAS_FOLDER}/vault/${code}.webp`))).toEqual([]);
  const pageOf = (code: string) => atlas.pages[atlas.sprites[code].p];
  const pages = codes.flatMap((code) => [0, 1, 2, 3].map((turn) => pageOf(`fu_${code}_${turn}`)));
  expect(pages.every(({ vx }) => vx)).toBe(true);
  expect(pageOf('fu_sofa_0').vx).toBeUndefined();
});

test('every picture lies inside its page and none over another', async () => {
  for (const [index, page] of atlas.pages.entries()) {
    const { width = 0, height = 0 } = await sharp(`${ATLAS_FOLDER}/${page.day}`).metadata();
    expect(Math.max(width, height)).toBeLessThanOrEqual(2048);
    const members = sprites.filter(([, { p }]) => p === index);
    const outside = members.filter(([, { x, y, w, h }]) => x < 0 || y < 0 || x + w > width || y + h > height);
    const covered = members.filter(([code, a]) =>
      members.some(
        ([other, b]) =>
          other !== code && a.x < b.x + b.w && b.x < a.x + a.w && a.y < b.y + b.h && b.y < a.y + a.h,
      ),
    );
    expect([...outside, ...covered]).toEqual([]);
  }
});
