import { expect, test, vi } from 'vitest';
import { appFeedBlanker } from './older-feeds.ts';

test('the phone game reads feeds shown beside the prizes, but not those of missing pages', async () => {
  const network = vi.fn(async () => new Response('["from the city"]'));
  vi.stubGlobal('fetch', network);
  appFeedBlanker();
  const read = async (view: string) => (await fetch(`http://city.test/rest/v1/${view}?select=*`)).json();
  for (const view of ['vobble_oracles', 'duels', 'desk_sprint', 'sprint_winners'])
    expect(await read(view), view).toEqual(['from the city']);
  network.mockClear();
  for (const view of ['desk_feed', 'desk_leaders', 'brainstorm_feed'])
    expect(await read(view), view).toEqual([]);
  expect(network).not.toHaveBeenCalled();
});
