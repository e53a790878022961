import { beforeEach, expect, test, vi } from 'vitest';
import { payAllDividends } from '../../city/markets/companies.ts';
import type { Call } from '../../define.ts';
import { type Caller, testCity } from '../../testing/city.ts';
import { give, wrongBalances } from '../../testing/land.ts';

const city = testCity();
let anna: Caller;

beforeEach(async () => {
  [anna] = await city.players('@Anna');
  await give(city, anna, 1_000_000);
});

async function port(player: Caller) {
  const company = (await player.empire_companies_info()).find(({ code }) => code === 'PORT');
  if (!company) throw new Error('no harbor');
  return company;
}

/** Lets a day pass on which the city earns this much from buildings. */
async function aDay(spent: number) {
  city.wait(24);
  await city.atomic((call) => call.pay(anna.id, -spent, 'building'));
  await payAllDividends(city);
}

test('buying and reselling shares brings no profit', async () => {
  const before = (await anna.empire_me()).balance;
  const { price } = await port(anna);
  expect((await anna.empire_co_buy({ p_code: 'PORT', p_n: 200 })).n).toBe(200);
  const spent = before - (await anna.empire_me()).balance;
  expect(spent).toBeGreaterThan(200 * price);
  await expect(anna.empire_co_buy({ p_code: 'PORT', p_n: 1 })).rejects.toThrow('max_shares');
  await expect(anna.empire_co_sell({ p_code: 'PORT', p_n: 201 })).rejects.toThrow('not_enough_shares');
  const news = await city.atomic((call) => call.all`select text from news where kind = 'companyOwner'`);
  expect(news).toEqual([{ text: '@Anna is the largest owner of Korl Harbor.' }]);
  const { back, list } = await anna.empire_co_sell({ p_code: 'PORT', p_n: 200 });
  expect(back / spent).toBeCloseTo(0.9);
  expect(list.find(({ code }) => code === 'PORT')).toMatchObject({ mine: 0, sold: 0, holders: 0, price });
  expect(await wrongBalances(city)).toEqual([]);
});

test('one of two players gets the last shares', async () => {
  const others = await city.players('@Ben', '@Carl', '@Dora', '@Emma', '@Finn');
  for (const other of others) await give(city, other, 100_000);
  const [ben, carl, dora, emma, finn] = others;
  for (const other of [anna, ben, carl, dora]) await other.empire_co_buy({ p_code: 'PORT', p_n: 200 });
  await emma.empire_co_buy({ p_code: 'PORT', p_n: 150 });
  await expect(finn.empire_co_buy({ p_code: 'PORT', p_n: 51 })).rejects.toThrow('few_shares');
  const both = [emma, finn].map((other) => other.empire_co_buy({ p_code: 'PORT', p_n: 50 }));
  expect(await Promise.allSettled(both)).toMatchObject([
    { value: { n: 200 } },
    { reason: { code: 'sold_out' } },
  ]);
  expect(await port(finn)).toMatchObject({ sold: 1_000, holders: 5, mine: 0 });
  expect(await wrongBalances(city)).toEqual([]);
});

test('dividends are paid for all full days, including downtime', async () => {
  await payAllDividends(city);
  await anna.empire_co_buy({ p_code: 'PORT', p_n: 100 });
  await aDay(70_000);
  // The shares weren't held for the whole of yesterday.
  await expect(anna.empire_co_claim()).rejects.toThrow('no_dividends');
  await aDay(0);
  const { per_share, pending } = await port(anna);
  // 3 % of 10,000 coins a day, for 1,000 shares.
  expect(per_share).toBeCloseTo(0.3);
  expect(pending).toBe(30);
  city.wait(24);
  await aDay(0);
  expect((await port(anna)).pending).toBe(90);
  const both = await Promise.allSettled([anna.empire_co_claim(), anna.empire_co_claim()]);
  expect(both).toMatchObject([{ value: { paid: 90 } }, { reason: { code: 'no_dividends' } }]);
  await aDay(900_000);
  await aDay(0);
  // A share never earns more than 1 % of its first price.
  expect((await port(anna)).per_share).toBeCloseTo(3);
  expect(await wrongBalances(city)).toEqual([]);
});

test('a server that keeps stopping while it pays dividends pays each owner once', async () => {
  vi.spyOn(console, 'error').mockReturnValue();
  await payAllDividends(city);
  await anna.empire_co_buy({ p_code: 'PORT', p_n: 100 });
  await aDay(70_000);
  city.wait(24);
  let calls = 0;
  const atomic = <T>(work: (call: Call) => Promise<T>) => {
    if (++calls % 2) return city.atomic(work);
    return Promise.reject(new Error('stopped'));
  };
  for (let start = 0; start < 3; start++) await payAllDividends({ atomic });
  await payAllDividends(city);
  expect((await port(anna)).pending).toBe(30);
});
