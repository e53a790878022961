import { afterEach, expect, test, vi } from 'vitest';
import { openCity } from '../../map/sync/city-for-tests.ts';

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

test.each([
  ['opens once the city is visible', false, {}, 1],
  ['waits while fingers are on the map', true, {}, 0],
  ["doesn't open for players who have chosen a plot", false, { sel: { x: 40, y: 48 } }, 0],
  ["doesn't open for players who have a shop", false, { me: { tiles: 1, rent: 500 } }, 0],
  ['opens for players who were given a plot', false, { me: { tiles: 1, rent: 0 } }, 1],
])('the intro %s', async (_, presses, state, expected) => {
  const city = await openCity();
  const page = new EventTarget();
  vi.stubGlobal('window', page);
  let count = 0;
  document.querySelector = (selector: string) => {
    if (selector === '.cmapw') count++;
    return null;
  };
  const { install } = await import('./intro.ts');
  const scrolling = await import('../../panel/scrolling/glide.ts');
  vi.useFakeTimers({ toFake: ['setTimeout', 'performance'] });
  scrolling.install();
  install();
  await vi.advanceTimersByTimeAsync(10_000);
  expect(count).toBe(0);
  await city.zezoLoad();
  Object.assign(city.ZEZO, state);
  count = 0;
  await vi.advanceTimersByTimeAsync(2000);
  if (presses) page.dispatchEvent(new Event('pointerdown'));
  await vi.advanceTimersByTimeAsync(1000);
  expect(count).toBe(expected);
});
