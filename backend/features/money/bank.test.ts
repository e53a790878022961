import { beforeEach, expect, test } from 'vitest';
import type { BankInfo, Mortgage } from '../../../records/money/bank.ts';
import { type Caller, testCity } from '../../testing/city.ts';
import { clearLand, enrich, give, openBuildings, wrongBalances } from '../../testing/land.ts';
import { ruins } from '../building/ruins.ts';
import { visitDebtors } from '../land/bailiff.ts';
import { collectLoans } from './bank.ts';

const city = testCity();
let anna: Caller;

/** A home for 90,000 coins: 18,000 at once and 9,900 a week. */
const HOME = { p_x: 40, p_y: 48, p_item: 'ck_bighouse' };
const HOURS_PER_DAY = 24;

beforeEach(async () => {
  await clearLand(city);
  [anna] = await city.players('@Anna');
  await settle(anna);
});

/** Gives a player four plots beside a street, with a shop on the last one, and a level that allows everything here. */
async function settle({ id: owner }: Caller) {
  await city.atomic((call) => {
    const plots = [40, 41, 42, 43].map((x) => ({ x, y: 48, owner, land: 9_000, paid: 2_000 }));
    const from = call.now;
    return call.insert(
      'plots',
      plots.map((plot) => ({ ...plot, ...(plot.x === 43 && { item: 'lemonade', rent_from: from }) })),
    );
  });
  await enrich(city, { id: owner }, 1_000_000);
}

/** Runs the bank's day for a player who has just collected their rent. */
async function openBank() {
  await city.atomic(
    (call) =>
      call.all`update plots set rent_from = ${call.now} where owner = ${anna.id} and rent_from is not null`,
  );
  await collectLoans(city);
}

async function balance() {
  return (await anna.empire_me()).balance;
}

async function firstLoan<Kind extends 'cash' | 'mortgage'>(kind: Kind) {
  const { loans } = await anna.empire_bank_me();
  const loan = loans.find((each) => each.kind === kind);
  if (!loan) throw new Error(`There is no ${kind} loan.`);
  return loan as Extract<BankInfo['loans'][number], { kind: Kind }>;
}

test('the bank lends a quarter of the net worth, one loan at a time', async () => {
  const { value } = await anna.empire_me();
  const { limit, free } = await anna.empire_bank_me();
  expect(limit).toBe(Math.floor(value / 4_000) * 1_000);
  expect(free).toBe(limit);
  await expect(anna.empire_bank_borrow({ p_amount: 1_500 })).rejects.toThrow('bad_amount');
  await expect(anna.empire_bank_borrow({ p_amount: limit + 1_000 })).rejects.toThrow('loan_limit');
  expect(await anna.empire_bank_borrow({ p_amount: 10_000 })).toEqual({ amount: 10_000 });
  expect(await balance()).toBe(20_000);
  await expect(anna.empire_bank_borrow({ p_amount: 1_000 })).rejects.toThrow('loan_open');
  expect(await anna.empire_bank_me()).toMatchObject({ limit, free: 0 });
  const { id } = await firstLoan('cash');
  const [ben] = await city.players('@Ben');
  await expect(ben.empire_bank_repay({ p_id: id })).rejects.toThrow('loan_gone');
});

test.each([
  ['within a week', 7 * HOURS_PER_DAY - 1, 10_500],
  ['in the second one', 7 * HOURS_PER_DAY + 1, 11_000],
])('a loan is paid back early, %s', async (_, hours, owed) => {
  await anna.empire_bank_borrow({ p_amount: 10_000 });
  city.wait(hours);
  await openBank();
  const { id, ...loan } = await firstLoan('cash');
  expect(loan).toMatchObject({ principal: 10_000, owed });
  expect(await anna.empire_bank_repay({ p_id: id })).toEqual({ paid: owed });
  expect(await balance()).toBe(20_000 - owed);
  await expect(anna.empire_bank_repay({ p_id: id })).rejects.toThrow('loan_gone');
  expect(await wrongBalances(city)).toEqual([]);
});

test.each([
  ['from the balance', { spent: 0, saved: 0 }, { balance: 9_000, savings: 0 }, null],
  [
    'from the savings and what they have brought, too',
    { spent: 0, saved: 15_000 },
    { balance: 0, savings: 9_900 },
    null,
  ],
  ['as a debt when there is nothing', { spent: 20_000, saved: 0 }, { balance: -11_000, savings: 0 }, 11_000],
])('after two weeks the bank takes a loan back %s', async (_, { spent, saved }, left, warned) => {
  await anna.empire_bank_borrow({ p_amount: 10_000 });
  await give(city, anna, -spent);
  if (saved) await anna.empire_savings_deposit({ p_amount: saved });
  city.wait(11 * HOURS_PER_DAY - 1);
  expect((await anna.empire_me()).bank_due).toBe(null);
  city.wait(1);
  expect((await anna.empire_me()).bank_due?.coins ?? null).toBe(warned);
  // The bank opens a day late, at no cost for the borrower.
  city.wait(4 * HOURS_PER_DAY);
  await openBank();
  await openBank();
  expect(await balance()).toBe(left.balance);
  expect((await anna.empire_savings_me()).amount).toBe(left.savings);
  expect((await anna.empire_bank_me()).loans).toEqual([]);
  const notices = await city.atomic(
    (call) => call.all`select text from notices where player = ${anna.id} and about like 'bank loan%'`,
  );
  expect(notices).toEqual([{ text: expect.stringContaining(warned ? '11,000 ¢ in debt' : '11,000 ¢') }]);
  expect(await wrongBalances(city)).toEqual([]);
});

test('a mortgaged home is paid weekly, can move, and can only be sold to the city', async () => {
  await give(city, anna, 40_000);
  const { value } = await anna.empire_me();
  expect(await anna.empire_bank_mortgage(HOME)).toEqual({ weekly: 9_900 });
  expect(await balance()).toBe(32_000);
  // The land now counts in full, and the home without its mortgage.
  expect((await anna.empire_me()).value).toBe(value + 7_000 + 90_000 - 79_200);
  await openBuildings(city);
  await anna.empire_move({ p_x: 40, p_y: 48, p_tx: 41, p_ty: 48 });
  await expect(anna.empire_list_sale2({ p_x: 41, p_y: 48, p_price: 60_000 })).rejects.toThrow('mortgaged');
  for (let week = 0; week < 3; week++) {
    city.wait(7 * HOURS_PER_DAY);
    await openBank();
  }
  expect(await balance()).toBe(32_000 - 3 * 9_900);
  const home: Partial<Mortgage> = { item: 'Big Family House', x: 41, y: 48 };
  expect(await firstLoan('mortgage')).toMatchObject({ ...home, paid: 29_700, total: 79_200, owed: 49_500 });
  expect((await anna.empire_me()).mortgages).toEqual([{ x: 41, y: 48, owed: 49_500 }]);
  expect(await anna.empire_sell_building({ p_x: 41, p_y: 48 })).toEqual({ back: 54_000 - 49_500 });
  expect((await anna.empire_bank_me()).loans).toEqual([]);
  expect(await wrongBalances(city)).toEqual([]);
});

test('a mortgage ends with its last payment, or at once', async () => {
  await give(city, anna, 200_000);
  await anna.empire_bank_mortgage(HOME);
  city.wait(7 * HOURS_PER_DAY);
  await openBank();
  const { id } = await firstLoan('mortgage');
  expect(await anna.empire_bank_repay({ p_id: id })).toEqual({ paid: 7 * 9_900 });
  await anna.empire_bank_mortgage({ ...HOME, p_x: 41, p_item: 'house' });
  const before = await balance();
  for (let week = 0; week < 9; week++) {
    city.wait(7 * HOURS_PER_DAY);
    await openBank();
  }
  expect(await balance()).toBe(before - 8 * 1_100);
  expect((await anna.empire_bank_me()).loans).toEqual([]);
  expect(await anna.empire_sell_building({ p_x: 41, p_y: 48 })).toEqual({ back: 6_000 });
});

test.each([
  ['mortgage_home', { p_item: 'coffee' }],
  ['mortgage_small', { p_item: 'ck_cottage' }],
  ['no_coins', { p_item: 'mansion' }],
  ['tile_built', { p_x: 43 }],
  ['not_yours', { p_x: 44 }],
  ['bad_item', { p_item: 'custom' }],
])('the bank answers %s', async (code, change) => {
  await give(city, anna, 10_000);
  await expect(anna.empire_bank_mortgage({ ...HOME, ...change })).rejects.toThrow(code);
  expect(await balance()).toBe(20_000);
});

test('players can have three mortgages', async () => {
  const build = (p_x: number) => anna.empire_bank_mortgage({ p_x, p_y: 48, p_item: 'house' });
  for (const x of [40, 41, 42]) await build(x);
  await anna.empire_sell_building({ p_x: 43, p_y: 48 });
  await expect(build(43)).rejects.toThrow('mortgage_max');
});

test('when the bailiff sells a home, the bank has its share first', async () => {
  await give(city, anna, 8_000);
  await anna.empire_bank_mortgage(HOME);
  city.wait(7 * HOURS_PER_DAY);
  await openBank();
  expect(await balance()).toBe(-9_900);
  await city.atomic((call) => call.all`delete from vehicles where owner = ${anna.id}`);
  city.wait(3 * HOURS_PER_DAY);
  await visitDebtors(city);
  // The stand brings 2,500 coins and the home nothing. So everything is lost, but nothing is owed any more.
  expect(await anna.empire_me()).toMatchObject({ tiles: 0, mortgages: [] });
  expect((await anna.empire_bank_me()).loans).toEqual([]);
  expect(await wrongBalances(city)).toEqual([]);
});

test("a bankrupt borrower's debt is cancelled", async () => {
  await anna.empire_bank_borrow({ p_amount: 10_000 });
  await city.atomic((call) => call.all`delete from vehicles where owner = ${anna.id}`);
  await give(city, anna, -20_000);
  city.wait(14 * HOURS_PER_DAY);
  await openBank();
  city.wait(3 * HOURS_PER_DAY);
  // The stand and the land bring 6,500 coins.
  await visitDebtors(city);
  expect(await balance()).toBe(0);
  await enrich(city, anna, 1_000_000);
  expect((await anna.empire_bank_me()).free).toBe(250_000 - 4_000);
  expect(await wrongBalances(city)).toEqual([]);
});

test('a mortgage ends when its home is cleared away', async () => {
  await give(city, anna, 10_000);
  await anna.empire_bank_mortgage(HOME);
  await city.atomic((call) => call.all`update plots set damaged_at = ${call.now} where x = 40 and y = 48`);
  city.wait(7 * HOURS_PER_DAY);
  await city.atomic((call) => ruins.run(call));
  expect((await anna.empire_bank_me()).loans).toEqual([]);
});

test('uncollected rent pays a due loan first', async () => {
  await city.atomic((call) => call.all`update plots set item = 'mall', upg = 3 where x = 43 and y = 48`);
  await anna.empire_bank_borrow({ p_amount: 10_000 });
  await give(city, anna, -20_000);
  city.wait(14 * HOURS_PER_DAY);
  const { pending } = await anna.empire_me();
  expect(pending).toBeGreaterThan(11_000);
  await collectLoans(city);
  expect(await anna.empire_me()).toMatchObject({ balance: pending - 11_000, pending: 0 });
  expect(await wrongBalances(city)).toEqual([]);
});
