import { readFileSync } from 'node:fs';
import sharp from 'sharp';
import { expect, test } from 'vitest';
import { ATLAS_FOLDER } from './baker/finished.ts';
import { CATALOGUE } from './catalogue.ts';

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
  const codes = CATALOGUE.flatMap(({ views }) => views.map(({ code }) => code));
  expect(sprites.map(([code]) => code).toSorted()).toEqual(codes.toSorted());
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
