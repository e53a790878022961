import { beforeEach, expect, test } from 'vitest';
import { canGiveAway, giveFurniture, hasRoom } from '../../city/furnishing/furniture.ts';
import { type Caller, testCity } from '../../testing/city.ts';

const city = testCity();
let anna: Caller;
let ben: Caller;

beforeEach(async () => {
  [anna, ben] = await city.players('@Anna', '@Ben');
});

/** Gives Anna a duck and a cactus in storage, and a teddy in a home. */
async function furnish() {
  await city.atomic((call) =>
    call.insert('furniture', [
      { id: 1, code: 'vx_duck', owner: anna.id },
      { id: 2, code: 'vx_cactus', owner: anna.id },
      { id: 3, code: 'vx_teddy', owner: anna.id, home: 7 },
    ]),
  );
}

const give = (...ids: number[]) => city.atomic((call) => giveFurniture(call, anna, ben, ids));

test('players see all of their items, but only the available ones of others', async () => {
  await furnish();
  const { items, max } = await anna.empire_storage({ p_handle: '' });
  expect(max).toBe(200);
  expect(items.map(({ id, free, vault }) => [id, free, vault])).toEqual([
    [1, true, true],
    [2, true, true],
    [3, false, true],
  ]);
  expect(items[0]?.name).toBe('Duck, but large');
  const storage = await ben.empire_storage({ p_handle: '@anna' });
  expect(storage).toMatchObject({ handle: '@Anna', mine: false });
  expect(storage.items.map(({ id }) => id)).toEqual([1, 2]);
  expect(await anna.empire_storage({ p_handle: '@ANNA' })).toMatchObject({ mine: true });
  expect(await anna.empire_storage({ p_handle: '@nobody' })).toEqual({ items: [], max: 200 });
});

test('items change owners all at once, and only if all are free', async () => {
  await furnish();
  for (const ids of [
    [1, 3],
    [1, 99],
  ])
    await expect(give(...ids)).rejects.toThrow('not_free');
  await city.atomic(async (call) => {
    const item = { name: 'Cactus' };
    const price = { currency: 'coins', price: 5, made_at: call.now };
    const bid = { kind: 'furn', item, owner: anna.id, bidder: ben.id, ...price };
    await call.insert('offers', [
      { ...bid, thing: 1, status: 'open' },
      { ...bid, thing: 2, status: 'accepted' },
    ]);
    expect(await canGiveAway(call, anna, [1])).toBe(true);
    expect(await canGiveAway(call, anna, [1, 2])).toBe(false);
  });
  await give(1);
  expect((await ben.empire_storage({ p_handle: '' })).items).toMatchObject([{ id: 1, free: true }]);
  // Bids for it were meant for Anna, so they end.
  expect((await ben.empire_offers_mine()).out).toMatchObject([{ status: 'accepted' }, { status: 'gone' }]);
});

test('a storage holds 200 things', async () => {
  await city.atomic(async (call) => {
    await call.insert(
      'furniture',
      Array.from({ length: 200 }, () => ({ code: 'vx_duck', owner: anna.id })),
    );
    expect([await hasRoom(call, anna), await hasRoom(call, anna, 1)]).toEqual([true, false]);
  });
});

test('stored items can be auctioned and bid for, and are reserved once sold', async () => {
  await furnish();
  const { my_items } = await anna.empire_auctions();
  expect(my_items.map(({ kind, id }) => [kind, id])).toEqual([
    ['furn', 1],
    ['furn', 2],
  ]);
  const wallets = [anna, ben].map(({ id }, index) => ({ player: id, address: `0x${`${index}`.repeat(40)}` }));
  await city.atomic((call) =>
    call.insert(
      'wallets',
      wallets.map((row) => ({ ...row, is_korl: false, dollars: 0 })),
    ),
  );
  const sell = (p_id: number) =>
    anna.empire_auction_create({ p_kind: 'furn', p_id, p_start: 100, p_hours: 6 });
  await sell(1);
  await expect(give(1)).rejects.toThrow('not_free');
  expect((await ben.empire_storage({ p_handle: '@Anna' })).items.map(({ id }) => id)).toEqual([2]);
  await ben.empire_offer_make({ p_kind: 'furn', p_id: 2, p_currency: 'korl', p_price: 500 });
  await anna.empire_offer_answer({ p_id: (await anna.empire_offers_mine()).in[0]?.id ?? 0, p_accept: true });
  await expect(give(2)).rejects.toThrow('not_free');
  expect((await anna.empire_auctions()).my_items).toEqual([]);
});
