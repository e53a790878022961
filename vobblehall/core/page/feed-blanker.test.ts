import { afterEach, expect, test, vi } from 'vitest';
import { install } from './feed-blanker.ts';

afterEach(() => {
  SETTINGS.vobbleOff = true;
});

test.each([
  [true, [0, 0, 1, 1]],
  [false, [1, 1, 1, 1]],
])('with the older games off: %s, only their feeds are empty', async (off, rows) => {
  const network = vi.fn(async () => new Response('["from the city"]'));
  vi.stubGlobal('fetch', network);
  SETTINGS.vobbleOff = off;
  install();
  install();
  const answers = await Promise.all(
    ['desk_feed?select=*', 'korl_mood', 'rpc/duels', 'duels_won?select=*'].map(async (path) => {
      const answer = await fetch(`http://city.test/rest/v1/${path}`);
      return (await answer.json()).length;
    }),
  );
  expect(answers).toEqual(rows);
  expect(network).toHaveBeenCalledTimes(rows.filter(Boolean).length);
});
