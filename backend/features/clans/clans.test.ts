import { beforeEach, expect, test } from 'vitest';
import { type Caller, testCity } from '../../testing/city.ts';
import { clearLand, give, wrongBalances } from '../../testing/land.ts';
import { newNoticesOf } from '../../testing/notices.ts';
import { visitDebtors } from '../land/bailiff.ts';

const city = testCity();
let anna: Caller;
let ben: Caller;
let carl: Caller;

beforeEach(async () => {
  await clearLand(city);
  [anna, ben, carl] = await city.players('@Anna', '@Ben', '@Carl');
  await city.atomic(async (call) => {
    await call.all`insert into clans (id, name, tag, logo) values (900, 'Oak', 'OAK', '{}')`;
    const members = [anna.id, ben.id, carl.id];
    await call.all`update players set clan = 900, earned = 50000 where id = any(${members})`;
    // With a shop, players can spend all their coins.
    const shop = { y: 50, land: 9_000, paid: 0, item: 'lemonade', rent_from: call.now };
    await call.insert(
      'plots',
      members.map((owner, index) => ({ ...shop, x: 41 + index, owner })),
    );
  });
});

const terms = { p_amount: 4_000, p_interest_bps: 1_000, p_days: 7 };

async function balances() {
  const records = await Promise.all([anna, ben, carl].map((player) => player.empire_me()));
  return records.map(({ balance }) => balance);
}

async function lend(more = {}, lender = anna, borrower = ben) {
  await lender.empire_loan_offer({ p_to: (await borrower.empire_me()).handle, ...terms, ...more });
  const { loans } = await borrower.empire_me();
  const id = loans[0]?.id ?? 0;
  await borrower.empire_loan_answer({ p_id: id, p_accept: true });
  return { p_id: id };
}

function pay(player: Caller, coins: number) {
  return city.atomic((call) => call.pay(player.id, coins, 'gift'));
}

/** Waits until the loans are due, when all players have just collected their rent. */
async function waitForDay() {
  city.wait(7 * 24);
  await city.atomic(
    (call) => call.all`update plots set rent_from = ${call.now} where y = 50 and item is not null`,
  );
}

test.each(['a week later', 'once one of them has left the clan'])(
  'an offer can’t be taken %s',
  async (when) => {
    await anna.empire_loan_offer({ p_to: '@ben', ...terms });
    const [offer] = (await ben.empire_me()).loans;
    if (when === 'a week later') city.wait(7 * 24);
    else await ben.clan_leave();
    const answer = ben.empire_loan_answer({ p_id: offer?.id ?? 0, p_accept: true });
    await expect(answer).rejects.toThrow('no_offer');
  },
);

test('loans are only suggested to players, not to AI players', async () => {
  await city.atomic(
    (call) =>
      call.all`update players set clan = 900 where id = (select max(id) from players where is_neighbour)`,
  );
  const { clan } = await anna.empire_me();
  expect(clan?.members.map(({ handle }) => handle)).toEqual(['@Anna', '@Ben', '@Carl']);
});

test('a loan is offered, accepted and paid back with its interest', async () => {
  await anna.empire_loan_offer({ p_to: '@ben', ...terms });
  const [offer] = (await ben.empire_me()).loans;
  expect(offer).toMatchObject({
    lender: '@Anna',
    mine: false,
    status: 'offered',
    amount: 4_000,
    due_at: null,
  });
  expect(await newNoticesOf(city, ben)).toEqual(['💰 @Anna offers to lend you 4,000 ¢']);
  const loan = { p_id: offer?.id ?? 0 };
  await expect(anna.empire_loan_answer({ ...loan, p_accept: true })).rejects.toThrow('no_offer');
  await expect(carl.empire_loan_answer({ ...loan, p_accept: false })).rejects.toThrow('no_offer');
  await ben.empire_loan_answer({ ...loan, p_accept: true });
  expect(await newNoticesOf(city, anna)).toEqual(['💰 @Ben has taken your loan of 4,000 ¢']);
  expect(await balances()).toEqual([6_000, 14_000, 10_000]);
  await expect(anna.empire_loan_close(loan)).rejects.toThrow('not_yet');
  await expect(carl.empire_loan_close(loan)).rejects.toThrow('no_loan');
  await ben.empire_loan_close(loan);
  expect(await balances()).toEqual([10_400, 9_600, 10_000]);
  await expect(ben.empire_loan_close(loan)).rejects.toThrow('no_loan');
  expect((await anna.empire_me()).loans).toMatchObject([{ status: 'repaid', mine: true }]);
  expect(await newNoticesOf(city, anna)).toEqual(['💰 @Ben has repaid your loan: +4,400 ¢']);
  city.wait(4 * 24);
  expect((await anna.empire_me()).loans).toEqual([]);
  expect(await wrongBalances(city)).toEqual([]);
});

test('both players get a notice of a due loan, and the borrower of its collection', async () => {
  const loan = await lend();
  await newNoticesOf(city, anna);
  await waitForDay();
  expect(await newNoticesOf(city, anna)).toEqual(['💰 @Ben owes you 4,400 ¢ · you can collect them now']);
  expect(await newNoticesOf(city, ben)).toEqual(['💰 You owe @Anna 4,400 ¢ · repay them now']);
  await anna.empire_loan_close(loan);
  expect(await newNoticesOf(city, ben)).toEqual(['💰 @Anna has collected the 4,400 ¢ that you owed']);
});

test('an overdue loan also takes uncollected rent', async () => {
  const loan = await lend();
  await pay(ben, -(await ben.empire_me()).balance);
  city.wait(7 * 24);
  const { pending } = await ben.empire_me();
  expect(pending).toBeGreaterThan(0);
  expect(await anna.empire_loan_close(loan)).toEqual({ paid: pending, owed: 4_400 - pending });
});

test('an overdue loan takes all coins, and the rest from later income', async () => {
  const loan = await lend();
  await pay(ben, -13_000);
  await waitForDay();
  expect(await anna.empire_loan_close(loan)).toEqual({ paid: 1_000, owed: 3_400 });
  expect(await balances()).toEqual([7_000, -3_400, 10_000]);
  expect((await ben.empire_me()).loans).toMatchObject([{ status: 'collected', owed: 3_400 }]);
  await pay(ben, 400);
  expect(await balances()).toEqual([7_400, -3_000, 10_000]);
  await newNoticesOf(city, anna);
  await pay(ben, 5_000);
  expect(await balances()).toEqual([10_400, 2_000, 10_000]);
  expect(await newNoticesOf(city, anna)).toEqual(['💰 @Ben has paid the rest that they owed you: +3,000 ¢']);
  expect((await ben.empire_me()).loans).toMatchObject([{ status: 'collected', owed: 0 }]);
  await pay(ben, 500);
  expect(await balances()).toEqual([10_400, 2_500, 10_000]);
  expect(await wrongBalances(city)).toEqual([]);
});

test('a lender in debt gets the available coins, and the rest later', async () => {
  const loan = await lend();
  await pay(ben, -13_000);
  await waitForDay();
  await city.atomic((call) => call.charge(anna.id, 6_500, 'bank loan'));
  expect(await anna.empire_loan_close(loan)).toEqual({ paid: 1_000, owed: 0 });
  expect(await balances()).toEqual([500, 0, 10_000]);
  expect((await ben.empire_me()).loans).toMatchObject([{ status: 'active', amount: 3_400 }]);
  expect(await anna.empire_loan_close(loan)).toEqual({ paid: 0, owed: 3_400 });
  expect(await wrongBalances(city)).toEqual([]);
});

test('repayments pass through chains of loans, but never in circles', async () => {
  const [bens, carls, annas] = [await lend(), await lend({}, ben, carl), await lend({}, carl, anna)];
  for (const player of [anna, ben, carl]) await pay(player, -10_000);
  await waitForDay();
  await ben.empire_loan_close(carls);
  await anna.empire_loan_close(bens);
  expect(await balances()).toEqual([0, -4_400, -4_400]);
  await expect(carl.empire_loan_close(annas)).rejects.toThrow('in_debt');
  await pay(anna, 4_400);
  await carl.empire_loan_close(annas);
  expect(await balances()).toEqual([4_400, 0, 0]);
  expect(await wrongBalances(city)).toEqual([]);
});

test('a bankrupt borrower starts again, and the lender gets what the bailiff found', async () => {
  const loan = await lend();
  await pay(ben, -14_000);
  city.wait(7 * 24);
  await anna.empire_loan_close(loan);
  city.wait(3 * 24);
  await city.atomic((call) => call.all`update plots set item = 'bench' where owner = ${ben.id}`);
  await visitDebtors(city);
  const [annas, bens] = await balances();
  expect(bens).toBe(0);
  expect(annas).toBeLessThan(10_400);
  expect((await ben.empire_me()).loans).toMatchObject([{ status: 'let off', owed: 0 }]);
  const [notice] = await newNoticesOf(city, anna);
  expect(notice).toMatch(/^💰 @Ben has nothing left · the [\d,]+ ¢ that they owed you are lost$/);
  expect(await wrongBalances(city)).toEqual([]);
});

test.each([
  ['a stranger', { p_to: '@Dora' }, 'not_in_your_clan'],
  ['nobody', { p_to: '@Nobody' }, 'not_in_your_clan'],
  ['oneself', { p_to: '@anna' }, 'not_yourself'],
  ['99 coins', { p_amount: 99 }, 'bad_terms'],
  ['half a coin', { p_amount: 1_000.5 }, 'bad_amount'],
  ['interest of 100 %', { p_interest_bps: 10_000 }, 'bad_terms'],
  ['a year', { p_days: 365 }, 'bad_terms'],
  ['more than there is', { p_amount: 10_001 }, 'no_coins'],
])('no loan to or of %s', async (_, more, code) => {
  await city.players('@Dora');
  await expect(anna.empire_loan_offer({ p_to: '@Ben', ...terms, ...more })).rejects.toThrow(code);
});

test('a lender has five open offers, and must still have the coins', async () => {
  for (let offer = 0; offer < 5; offer++) await anna.empire_loan_offer({ p_to: '@Ben', ...terms });
  await expect(anna.empire_loan_offer({ p_to: '@Ben', ...terms })).rejects.toThrow('too_many_offers');
  const [first, second] = (await ben.empire_me()).loans;
  await anna.empire_loan_answer({ p_id: first?.id ?? 0, p_accept: false });
  await pay(anna, -7_000);
  await expect(ben.empire_loan_answer({ p_id: second?.id ?? 0, p_accept: true })).rejects.toThrow(
    'lender_short',
  );
});

test('loans and interest respect the limits for gifts', async () => {
  await give(city, anna, 1_000_000);
  await expect(lend({ p_amount: 20_000 })).rejects.toThrow('gives_too_much');
  await city.atomic((call) => call.all`update players set earned = 7800 where id = ${ben.id}`);
  await expect(lend({ p_amount: 4_000 })).rejects.toThrow('interest_high');
  await lend({ p_amount: 4_000, p_interest_bps: 500 });
});

test("donations raise the level of a clan's house, up to the last one", async () => {
  const house = async () => {
    const { clan, balance } = await anna.empire_me();
    return { level: clan?.hq_level, hq: clan?.hq, balance };
  };
  await give(city, anna, 2_000_000);
  await expect(anna.empire_hq_give({ p_amount: 99 })).rejects.toThrow('too_small');
  await anna.empire_hq_give({ p_amount: 24_999 });
  expect(await house()).toEqual({ level: 0, hq: 24_999, balance: 1_985_001 });
  await ben.empire_hq_give({ p_amount: 100 });
  expect(await house()).toMatchObject({ level: 1, hq: 25_099 });
  expect(await anna.empire_hq_give({ p_amount: 1_900_000 })).toEqual({ given: 1_174_901 });
  expect(await house()).toMatchObject({ level: 5, hq: 1_200_000 });
  await expect(anna.empire_hq_give({ p_amount: 100 })).rejects.toThrow('hq_finished');
  const [dora] = await city.players('@Dora');
  await expect(dora.empire_hq_give({ p_amount: 100 })).rejects.toThrow('no_clan');
  expect(await wrongBalances(city)).toEqual([]);
});
