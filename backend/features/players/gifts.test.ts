import { expect, test } from 'vitest';
import { FIRST_RENT } from '../../../records/players/profiles.ts';
import { type Caller, testCity } from '../../testing/city.ts';
import { enrich, give, wrongBalances } from '../../testing/land.ts';

const city = testCity();

function send(from: Caller, p_handle: string, p_amount: number, p_note: string | null = null) {
  return from.empire_gift({ p_handle, p_amount, p_note });
}

/** Creates players with a high level and much past rent. */
async function oldHands<const Handles extends string[]>(...handles: Handles) {
  const players = await city.players(...handles);
  for (const player of players as Caller[]) {
    await enrich(city, player, 3_000_000);
    await give(city, player, 500_000);
    await city.atomic((call) => call.all`update players set earned = 1000000 where id = ${player.id}`);
  }
  return players;
}

test('experienced players can give coins within a daily limit, minus 5%', async () => {
  const [anna, ben, carl, dora] = await oldHands('@Anna', '@Ben', '@Carl', '@Dora');
  const before = (await anna.empire_me()).balance;
  for (const amount of [99, 25_001, 0, -500])
    await expect(send(anna, '@ben', amount)).rejects.toThrow('gift_amount');
  await expect(send(anna, '@anna', 100)).rejects.toThrow('gift_self');
  await expect(send(anna, '@nobody', 100)).rejects.toThrow('no_player');
  await expect(send(anna, '@ben', 100, 'More at www.korl.xyz')).rejects.toThrow('no_links');
  expect(await send(anna, '@BEN', 100, '  For a coffee ')).toEqual({ to: '@Ben', got: 95 });
  expect(await send(anna, '@ben', 25_000)).toEqual({ to: '@Ben', got: 23_750 });
  await expect(send(anna, '@carl', 25_000)).rejects.toThrow('gift_limit');
  await send(carl, '@ben', 24_900);
  await expect(send(dora, '@ben', 100)).rejects.toThrow('gift_full');
  expect((await anna.empire_me()).balance).toBe(before - 25_100);
  expect((await ben.empire_me()).balance).toBe(before + 47_500);
  city.wait(24);
  await send(dora, '@ben', 100);
  expect(await wrongBalances(city)).toEqual([]);
});

test('receivers get one notice of each gift, and can find it again later', async () => {
  const [anna, ben] = await oldHands('@Anna', '@Ben');
  await send(anna, '@ben', 200, 'Welcome');
  const gift = { from: '@Anna', note: 'Welcome', coins: 190 };
  expect((await ben.empire_inbox()).gifts).toMatchObject([gift]);
  expect((await ben.empire_inbox()).gifts).toEqual([]);
  await send(anna, '@ben', 100);
  expect((await ben.empire_inbox()).gifts).toMatchObject([{ coins: 95, note: null }]);
  expect((await ben.empire_gifts_me()).got).toMatchObject([{ coins: 95 }, gift]);
  const small = { sender: anna.id, receiver: ben.id, coins: 100, got: 95 };
  await city.atomic((call) => call.insert('gifts', Array(30).fill({ ...small, at: call.now })));
  expect((await ben.empire_inbox()).gifts).toHaveLength(30);
});

test('spare accounts can only give rent earned after their first days', async () => {
  const [main, spare] = await city.players('@Main', '@Spare');
  const most = () => spare.empire_may_give({ p_to: '@main' });
  expect(await most()).toBe(0);
  await expect(send(spare, '@main', 100)).rejects.toThrow('gives_too_much');
  await city.atomic(
    (call) => call.all`update players set earned = ${FIRST_RENT + 300} where id = ${spare.id}`,
  );
  await give(city, spare, 10_000);
  expect(await most()).toBe(300);
  await send(spare, '@main', 300);
  await expect(send(spare, '@main', 100)).rejects.toThrow('gives_too_much');
  expect((await main.empire_me()).balance).toBe(10_285);
});
