import { expect, test } from 'vitest';
import { collect, playerOf } from '../../city/coins/debts.ts';
import { type Caller, testCity } from '../../testing/city.ts';
import { give, wrongBalances } from '../../testing/land.ts';

const city = testCity();

const deposit = (player: Caller, p_amount: number) => player.empire_savings_deposit({ p_amount });

test('savings bring interest for every full day, and later coins from the next day on', async () => {
  const [anna] = await city.players('@Anna');
  await give(city, anna, 1_000_000);
  const { balance } = await anna.empire_me();
  await expect(deposit(anna, 999)).rejects.toThrow('min_1000');
  await expect(anna.empire_savings_withdraw({})).rejects.toThrow('no_savings');
  await deposit(anna, 100_000);
  city.wait(23);
  await expect(anna.empire_savings_collect()).rejects.toThrow('no_interest_yet');
  expect(await deposit(anna, 100_000)).toEqual({ amount: 200_000 });
  city.wait(1);
  expect(await anna.empire_savings_me()).toMatchObject({ amount: 200_000, interest: 400, earned: 0 });
  city.wait(24);
  expect(await anna.empire_savings_collect()).toEqual({ interest_paid: 400 + 800 });
  await expect(anna.empire_savings_collect()).rejects.toThrow('no_interest_yet');
  await expect(deposit(anna, 800_001)).rejects.toThrow('savings_max');
  expect(await anna.empire_savings_withdraw({ p_amount: 50_000 })).toEqual({ withdrawn: 50_000 });
  expect(await anna.empire_savings_withdraw({})).toEqual({ withdrawn: 150_000 });
  city.wait(48);
  expect(await anna.empire_savings_me()).toMatchObject({ amount: 0, interest: 0, earned: 1_200 });
  expect((await anna.empire_me()).balance).toBe(balance + 1_200);
  expect(await wrongBalances(city)).toEqual([]);
});

test('transfers between own balances fill one ledger row a day, without hiding when a debt began', async () => {
  const [anna] = await city.players('@Anna');
  await give(city, anna, 20_000);
  const rows = () =>
    city.atomic(
      (call) => call.all<{ kind: string; delta: number }>`select kind, delta from ledger
        where player = ${anna.id} and kind in ('savings', 'agent money') order by id`,
    );
  const toAgent = (coins: number) => city.atomic((call) => call.pay(anna.id, -coins, 'agent money'));
  for (let round = 0; round < 3; round++) {
    await deposit(anna, 5_000);
    await toAgent(2_000);
    await anna.empire_savings_withdraw({ p_amount: 4_000 });
    await toAgent(-1_000);
  }
  expect(await rows()).toEqual([
    { kind: 'savings', delta: -3_000 },
    { kind: 'agent money', delta: -3_000 },
  ]);
  city.wait(24);
  await deposit(anna, 1_000);
  await give(city, anna, 1_000);
  await deposit(anna, 1_000);
  expect((await rows()).slice(2)).toEqual(Array(2).fill({ kind: 'savings', delta: -1_000 }));
  expect((await anna.empire_me()).debt_since).toBeNull();
  await city.atomic((call) => call.charge(anna.id, 1_000_000, 'bailiff'));
  const entry = await city.atomic(
    (call) => call.one<{ at: Date }>`select at from ledger where player = ${anna.id} and kind = 'bailiff'`,
  );
  expect((await anna.empire_me()).debt_since).toBe(entry?.at.toISOString());
  expect(await wrongBalances(city)).toEqual([]);
});

test.each([
  ['all that is owed', 60_000, 50_000, { now: 50_000, later: 0, left: 10_000, balance: 0 }],
  ['what there is', 20_000, 50_000, { now: 20_000, later: 30_000, left: 0, balance: -30_000 }],
])('a lender gets %s from the savings', async (_, savings, due, { now, later, left, balance }) => {
  const [anna, ben] = await city.players('@Anna', '@Ben');
  await give(city, ben, savings);
  await deposit(ben, savings);
  const spare = (await ben.empire_me()).balance;
  await give(city, ben, -spare);
  const before = (await anna.empire_me()).balance;
  const owed = await city.atomic(async (call) =>
    collect(call, await playerOf(call, anna.id), await playerOf(call, ben.id), due),
  );
  expect(owed).toBe(later);
  expect((await anna.empire_me()).balance).toBe(before + now);
  expect((await ben.empire_me()).balance).toBe(balance);
  expect((await ben.empire_savings_me()).amount).toBe(left);
  expect(await wrongBalances(city)).toEqual([]);
});
