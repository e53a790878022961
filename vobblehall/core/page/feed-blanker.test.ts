import { expect, test, vi } from 'vitest';
import { install } from './feed-blanker.ts';

test('the older games’ feeds are empty, whatever resembles them goes out', async () => {
  const network = vi.fn(async () => new Response('["from the city"]'));
  vi.stubGlobal('fetch', network);
  install();
  install();
  const answers = await Promise.all(
    ['desk_feed?select=*', 'korl_mood', 'rpc/duels', 'duels_won?select=*'].map(async (path) => {
      const answer = await fetch(`http://city.test/rest/v1/${path}`);
      return (await answer.json()).length;
    }),
  );
  expect(answers).toEqual([0, 0, 1, 1]);
  expect(network).toHaveBeenCalledTimes(2);
});
