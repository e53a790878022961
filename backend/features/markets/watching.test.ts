import { expect, test } from 'vitest';
import { MAX_WATCHED } from '../../../records/markets/watching.ts';
import { testCity } from '../../testing/city.ts';

const city = testCity();

test('everything in the Marketplace can be watched', async () => {
  const [anna] = await city.players('@Anna');
  await city.atomic(async (call) => {
    await call.all`insert into creations (creator, kind, name, data, card, picture, made_at, token, shown_at)
      values (${anna.id}, 'art', 'Two ducks', '{}', '{}', '', ${call.now}, 7000, ${call.now})`;
    await call.all`insert into tokens (contract, token, holder, block, price)
      values ('creations', 7000, '0x1', 1, 250e18)`;
  });
  const { items } = await anna.empire_cr_market({});
  const editions = await anna.empire_nft_gallery({ p_sort: 'new' });
  const offers = [
    `c${items.find(({ price }) => price)?.id}`,
    `n${editions.find(({ floor }) => floor !== null)?.id}`,
  ];
  for (const p_item of offers)
    expect(await anna.empire_market_watch_set({ p_item, p_on: true }), p_item).toEqual({ n: 1 });
  expect((await anna.empire_market_watching()).mine.toSorted()).toEqual(offers.toSorted());
});

test('watched offers count until they are sold, and then make room for others', async () => {
  const [anna, ben] = await city.players('@Anna', '@Ben');
  const listings = await city.atomic(
    (call) =>
      call.all<{ id: number }>`select id from plot_listings join plots using (x, y) where listing = id`,
  );
  const [first = '', second = ''] = listings.map(({ id }) => `p${id}`);
  expect(await anna.empire_market_watch_set({ p_item: first, p_on: true })).toEqual({ n: 1 });
  expect(await ben.empire_market_watch_set({ p_item: first, p_on: true })).toEqual({ n: 2 });
  expect(await ben.empire_market_watch_set({ p_item: 'k1', p_on: true })).toEqual({ n: 1 });
  expect(await ben.empire_market_watch_set({ p_item: 'k1', p_on: false })).toEqual({ n: 0 });
  await expect(ben.empire_market_watch_set({ p_item: 'p0', p_on: true })).rejects.toThrow('listing_gone');
  expect(await city.guest.empire_market_watching()).toEqual({ counts: { [first]: 2 }, mine: [] });
  expect(await ben.empire_market_watching()).toEqual({ counts: { [first]: 2 }, mine: [first] });

  // Fills Anna's list with offers that have ended.
  await city.atomic((call) =>
    call.insert(
      'watches',
      Array.from({ length: MAX_WATCHED - 1 }, (_, index) => ({ player: anna.id, offer: `d${index}` })),
    ),
  );
  expect(await anna.empire_market_watching()).toEqual({ counts: { [first]: 2 }, mine: [first] });
  expect(await anna.empire_market_watch_set({ p_item: second, p_on: true })).toEqual({ n: 1 });
});
