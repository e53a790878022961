import { afterEach, expect, test, vi } from 'vitest';
import { openCity } from '../../../map/sync/city-for-tests.ts';

vi.mock('./bubble.ts', () => ({ bubbleShow() {} }));
vi.mock('../../../core/page/tabs.ts', () => ({ curTab: 'zezo' }));

afterEach(() => vi.unstubAllGlobals());

test('messages show what players say on the map, but not AI players', async () => {
  const msgs = [{ id: 1, h: '@anna', t: 'Hello' }];
  const city = await openCity({
    store: { 'korl-city-set': { nSnd: false } },
    answers: { empire_chat_list: () => ({ msgs }), city_residents: [{ handle: '@Waiter' }] },
  });
  document.querySelector = (selector: string) => (selector === '.cmapw' ? {} : null) as never;
  Object.assign(city.ZEZO, { me: { earned: 1 } });
  const { mapFeed } = await import('./feed.ts');
  await mapFeed();
  for (const [h, t] of Object.entries({ '@waiter': 'In a way.', '@ben': 'Who sells a shop?' }))
    Object.assign(msgs, { [msgs.length]: { id: msgs.length + 1, kind: 'msg', h, t } });
  await mapFeed();
  await vi.waitFor(() => expect(city.toasts).toEqual(['💬 @ben: Who sells a shop?']));
});
