import { expect, test } from 'vitest';
import { type CachedPicture, freeSpares, refresh } from './cached-picture.ts';

test('frees the memory of spare canvases, but not of the shown one', () => {
  const sheets: { width: number }[] = [];
  const makeSheet = () => {
    const picture = { width: 9 };
    sheets.push(picture);
    return { kept: { picture }, surface: {} } as never;
  };
  const city = { shown: { kept: { picture: {} } }, sheets: [] } as unknown as CachedPicture;
  for (const look of ['day', 'night']) refresh(city, { look, contents: '' }, 9, makeSheet, () => [].values());
  freeSpares(city);
  expect(sheets).toEqual([{ width: 0 }, { width: 9 }]);
  expect(city.shown.kept.picture).toBe(sheets[1]);
});
