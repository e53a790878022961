import { expect, test } from 'vitest';
import { type CachedPicture, freeSpares, refresh } from './cached-picture.ts';

test('frees the memory of spare canvases, but not of the shown one', () => {
  const canvases: { width: number }[] = [];
  const makeCanvas = () => {
    const picture = { width: 9 };
    canvases.push(picture);
    return { world: { picture }, surface: {} } as never;
  };
  const city = { shown: { world: { picture: {} } }, canvases: [] } as unknown as CachedPicture;
  for (const look of ['day', 'night'])
    refresh(city, { look, contents: '' }, 9, makeCanvas, () => [].values());
  freeSpares(city);
  expect(canvases).toEqual([{ width: 0 }, { width: 9 }]);
  expect(city.shown.world.picture).toBe(canvases[1]);
});
