import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { testCity } from '../testing/city.ts';
import { tryAllOrEach } from './batches.ts';

const city = testCity();

beforeEach(() => void vi.spyOn(console, 'error').mockImplementation(() => {}));
afterEach(() => void vi.restoreAllMocks());

test('rolls back and logs the item that fails, and processes the others', async () => {
  const players = await city.players('@Anna', '@Ben', '@Cleo');
  const [, ben] = players;
  const before = await balances();
  await city.atomic((call) =>
    tryAllOrEach(call, 'pay a gift', players, async (some) => {
      for (const { id } of some) await call.pay(id, 10, 'gift');
      if (some.includes(ben)) await call.one`select 1 / 0`;
    }),
  );
  expect(await balances()).toEqual(before.map((coins, index) => coins + (index === 1 ? 0 : 10)));
  expect(console.error).toHaveBeenCalledExactlyOnceWith('Could not pay a gift:', expect.anything());

  async function balances() {
    return Promise.all(players.map(async (player) => (await player.empire_me()).balance));
  }
});
