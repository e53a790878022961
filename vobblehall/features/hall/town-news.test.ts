import { afterEach, expect, test, vi } from 'vitest';
import { later, openCity } from '../../map/sync/city-for-tests.ts';

afterEach(() => {
  vi.unstubAllGlobals();
});

const offer = (id: number) => ({ id, kind: 'sale', x: 1, y: 2, seller: '@bob', price: 500 });

async function openTown(answers = {}) {
  const city = await openCity({ answers: { empire_market: [], empire_avatars: [], ...answers } });
  vi.stubGlobal('ImageData', Object);
  const { V3 } = await import('../../map/town.ts');
  const { v3Load } = await import('../../map/sync/town-news.ts');
  (await import('./map-chips.ts')).install();
  (await import('../players/looks/looks.ts')).install();
  (await import('../markets/property/property-market.ts')).install();
  return { ...city, V3, v3Load };
}

test('finds styles by handle in any case, and keeps old data after errors', async () => {
  const town = await openTown({
    empire_avatars: [{ handle: '@Bob', avatar: { hat: 'hat_crown' } }],
    empire_market: [{ label: 'Bull run', pct: 2.5, mult: 1.1 }],
    empire_market_list: [offer(1)],
  });
  await town.v3Load();
  expect(town.V3).toMatchObject({ av: { '@bob': { hat: 'hat_crown' } }, market: { mult: 1.1 } });
  Object.assign(town.answers, { empire_market_list: new Error('gone'), empire_market: [] });
  await town.v3Load(true);
  expect(town.V3).toMatchObject({ list: [offer(1)], market: null });
});

test('offers appear and disappear as soon as they change', async () => {
  const town = await openTown({ empire_market_list: [] });
  const { viewsChanged, recordVersion } = await import('../../core/news/news.ts');
  await town.v3Load();
  recordVersion('empire_market_list', 'without offers');
  for (const offers of [[offer(1)], []]) {
    town.answers.empire_market_list = offers;
    viewsChanged(new Set(['empire_market_list']));
    await vi.waitFor(() => expect(town.V3.list).toEqual(offers));
  }
});

test('an older load never replaces a newer one', async () => {
  const slow = later<object[]>();
  const town = await openTown({ empire_market_list: slow.answer });
  const first = town.v3Load();
  town.answers.empire_market_list = [offer(2)];
  await town.v3Load(true);
  slow.send([offer(1)]);
  await first;
  expect(town.V3.list).toEqual([offer(2)]);
});
