import { expect, test, vi } from 'vitest';
import { SPR } from '../../pictures/sprites.ts';
import type { Surface } from '../../shapes/paint.ts';
import { drawCustom } from './custom-house.ts';

/** The cache keys that were used. */
const cacheKeys: object[] = [];
vi.mock('../../pictures/cached-sprites.ts', async (original) => ({
  ...(await original<object>()),
  drawCached: (_: Surface, picture: object) => cacheKeys.push(picture),
}));

test('houses with the same design, skin and side share a picture', () => {
  const surface = { save() {}, restore() {}, translate() {}, scale() {} } as unknown as Surface;
  const pictureOf = (skin: string | null, back = false) => {
    SPR.back = back;
    // Each load of the city creates new objects.
    drawCustom(surface, { g: 'r'.repeat(64), f: 1 }, 0, 0, skin);
    SPR.back = false;
    return cacheKeys.at(-1);
  };
  const looks = () => [
    pictureOf(null),
    pictureOf('skin_gold'),
    pictureOf(null, true),
    pictureOf('skin_gold', true),
  ];
  const first = looks();
  expect(new Set(first).size).toBe(4);
  for (const [index, picture] of looks().entries()) expect(picture).toBe(first[index]);
});
