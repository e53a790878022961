import { expect, test } from 'vitest';
import { testCity } from '../../testing/city.ts';
import { clearLand, give, giveShops, wrongBalances } from '../../testing/land.ts';
import { collectLoans } from '../money/bank.ts';
import { visitDebtors } from './bailiff.ts';

const city = testCity();

test('savings, stocks and shares are used before a debt is cancelled', async () => {
  await clearLand(city);
  const [anna] = await city.players('@Anna');
  await give(city, anna, 40_000);
  await anna.empire_co_buy({ p_code: 'PORT', p_n: 1 });
  await anna.empire_savings_deposit({ p_amount: 1_000 });
  const stock = { player: anna.id, symbol: 'BTC', qty: 0.01, cost: 500 };
  await city.atomic((call) => call.insert('stock_positions', [stock]));
  const { savings, stocks, shares } = await anna.empire_to_sell();
  expect([savings, stocks > 0, shares > 0]).toEqual([1_000, true, true]);
  const { balance } = await anna.empire_me();
  await give(city, anna, -balance - 1_000_000);
  city.wait(73);
  await visitDebtors(city);
  const left = await city.atomic(
    (call) => call.all`select player from company_shares where count > 0
      union all select player from stock_positions union all select player from savings where amount > 0`,
  );
  expect(left).toEqual([]);
  expect((await anna.empire_me()).balance).toBe(0);
  expect(await wrongBalances(city)).toEqual([]);
});

test('after three days in debt the bailiff sells the dearest buildings at half their price', async () => {
  await clearLand(city);
  const [anna] = await city.players('@Anna');
  await city.atomic((call) =>
    call.insert(
      'plots',
      ['lemonade', 'house', 'coffee'].map((item, index) => ({
        x: 40 + index,
        y: 48,
        owner: anna.id,
        land: 9_000,
        paid: 2_000,
        item,
      })),
    ),
  );
  await give(city, anna, -14_000);
  await give(city, anna, 5_000);
  await give(city, anna, -8_000);
  const visit = () => visitDebtors(city);
  city.wait(71);
  await visit();
  expect(await anna.empire_me()).toMatchObject({ balance: -7_000, tiles: 3 });
  city.wait(1);
  await visit();
  expect(await anna.empire_me()).toMatchObject({ balance: 3_000, debt_since: null });
  const left = await city.atomic(
    (call) => call.all`select item from plots where owner = ${anna.id} order by x`,
  );
  expect(left).toEqual([{ item: 'lemonade' }, { item: null }, { item: null }]);
  const notices = await city.atomic((call) => call.all`select text from notices where player = ${anna.id}`);
  expect(notices).toEqual([{ text: '🔨 The bailiff sold 2 buildings of yours. Your debt is paid.' }]);
  expect(await wrongBalances(city)).toEqual([]);
});

test('a loan spent on a park must still be paid back', async () => {
  await clearLand(city);
  const [anna] = await city.players('@Anna');
  await giveShops(city, [anna]);
  await give(city, anna, 250_000);
  await anna.empire_park_build({ p_code: 'coaster', p_x: 24, p_y: 40 });
  const { free } = await anna.empire_bank_me();
  await anna.empire_bank_borrow({ p_amount: free });
  await anna.empire_park_build({ p_code: 'haunted', p_x: 30, p_y: 40 });
  await give(city, anna, -(await anna.empire_me()).balance);
  city.wait(14 * 24 + 1);
  await collectLoans(city);
  city.wait(73);
  await visitDebtors(city);
  const { balance, tiles } = await anna.empire_me();
  expect(tiles).toBe(0);
  expect(balance).toBeLessThan(-free / 2);
  await anna.empire_park_remove({ p_id: (await anna.empire_park_view({ p_handle: '' })).items[0]?.id ?? 0 });
  expect((await anna.empire_me()).balance).toBe(balance + 125_000);
});

test('a loan cancelled by the bailiff lowers the credit limit', async () => {
  await clearLand(city);
  const [anna] = await city.players('@Anna');
  await giveShops(city, [anna], 'office');
  await anna.empire_bank_borrow({ p_amount: (await anna.empire_bank_me()).free });
  await city.atomic((call) => call.all`delete from plots where owner = ${anna.id}`);
  await give(city, anna, -(await anna.empire_me()).balance - 100);
  city.wait(73);
  await visitDebtors(city);
  expect((await anna.empire_me()).balance).toBe(0);
  await giveShops(city, [anna], 'office');
  expect(await anna.empire_bank_me()).toMatchObject({ loans: [], free: 0 });
  expect(await wrongBalances(city)).toEqual([]);
});

test('uncollected rent pays a debt before the bailiff sells the shop', async () => {
  await clearLand(city);
  const [anna] = await city.players('@Anna');
  await giveShops(city, [anna], 'office');
  city.wait(24);
  const { balance, pending } = await anna.empire_me();
  expect(pending).toBeGreaterThan(1_000);
  await give(city, anna, -balance - 100);
  city.wait(73);
  expect((await anna.empire_me()).pending).toBe(pending);
  await visitDebtors(city);
  expect(await anna.empire_me()).toMatchObject({ balance: pending - 100, pending: 0 });
  const shop = await city.atomic((call) => call.one`select item from plots where owner = ${anna.id}`);
  expect(shop).toEqual({ item: 'office' });
});

test('uncollected income pays a charge before it becomes a debt', async () => {
  const [anna] = await city.players('@Anna');
  await anna.empire_park_set({ p_name: null, p_fee: 0 });
  await city.atomic(async (call) => {
    await call.all`update parks set till = 400 where owner = ${anna.id}`;
    const savings = { player: anna.id, amount: 0, counted: 0, since: call.now, interest: 300, earned: 0 };
    await call.insert('savings', [savings]);
    await call.insert('company_shares', [{ player: anna.id, company: 'PORT', count: 1, dividends: 200 }]);
  });
  const { balance } = await anna.empire_me();
  const left = await city.atomic((call) => call.charge(anna.id, balance + 900, 'bank loan'));
  expect(left).toBe(0);
  expect(await wrongBalances(city)).toEqual([]);
});

test.each([
  ['the cheapest that is enough', 5_000, ['hatch', 'super'], 'cars'],
  ['several', 454_000, ['sedan'], 'cars'],
  ['all, and then buildings', 465_000, [], 'cars and 1 building'],
])('cars pay a debt before buildings go: %s', async (_, debt, left, sold) => {
  await clearLand(city);
  const [anna] = await city.players('@Anna');
  await giveShops(city, [anna], 'office');
  const cars = Object.entries({ hatch: 8_000, sedan: 14_000, super: 900_000 });
  await city.atomic((call) =>
    call.insert(
      'vehicles',
      cars.map(([model, paid]) => ({ owner: anna.id, model, paid })),
    ),
  );
  await give(city, anna, -(await anna.empire_me()).balance - debt);
  city.wait(73);
  await visitDebtors(city);
  const { balance, garage } = await anna.empire_me();
  expect(balance).toBeGreaterThanOrEqual(0);
  expect(garage.map(({ model }) => model)).toEqual(left);
  const notices = await city.atomic((call) => call.all`select text from notices where player = ${anna.id}`);
  expect(notices).toContainEqual({ text: `🔨 The bailiff sold ${sold} of yours. Your debt is paid.` });
  expect(await wrongBalances(city)).toEqual([]);
});
