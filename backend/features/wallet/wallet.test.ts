import { beforeEach, expect, test } from 'vitest';
import { dayOf } from '../../../records/day.ts';
import { type Caller, testCity } from '../../testing/city.ts';
import { wrongBalances } from '../../testing/land.ts';

const city = testCity();
let anna: Caller;

beforeEach(async () => {
  // Starts at noon, far from midnight and from changes of daylight saving time.
  city.wait(36 - new Date().getUTCHours());
  [anna] = await city.players('@Anna');
});

function link({ is_korl = true, dollars = 0 } = {}) {
  const wallet = { player: anna.id, address: '0xa', is_korl, dollars };
  return city.atomic((call) => call.insert('wallets', [wallet]));
}

function use() {
  return city.atomic((call) => call.insert('wallet_days', [{ player: anna.id, day: dayOf(call.now) }]));
}

test('the reward grows for seven days in a row, and restarts after a missed one', async () => {
  await link();
  const { ladder, ...before } = await streak();
  expect(before).toMatchObject({ streak: 0, linked: true, used_today: false, claimed_today: false });
  expect(ladder).toEqual([...new Set(ladder)].sort((one, other) => one - other));
  let { balance } = await anna.empire_me();
  for (const [daysLater, day] of [
    [0, 1],
    [1, 2],
    [1, 3],
    [1, 4],
    [1, 5],
    [1, 6],
    [1, 7],
    [1, 8],
    [2, 1],
    [1, 2],
  ] as const) {
    city.wait(24 * daysLater);
    await use();
    const coins = ladder[Math.min(day, 7) - 1] ?? 0;
    expect(await streak()).toMatchObject({ streak: day - 1, next_coins: coins, used_today: true });
    expect(await anna.empire_wallet_streak_claim()).toEqual({ day, coins });
    expect(await streak()).toMatchObject({ streak: day, claimed_today: true });
    balance += coins;
    expect((await anna.empire_me()).balance).toBe(balance);
  }
  expect(await wrongBalances(city)).toEqual([]);
});

async function streak() {
  const answer = await anna.empire_wallet_streak();
  if (!answer.signed_in) throw new Error('She is signed in.');
  return answer;
}

test.each([
  ['without a wallet', undefined, true, 'no_wallet'],
  ['with another wallet', { is_korl: false }, true, 'no_wallet'],
  ['before the wallet was used', {}, false, 'wallet_first'],
])('there is nothing to claim %s', async (_, wallet, isUsed, refusal) => {
  if (wallet) await link(wallet);
  if (isUsed) await use();
  await expect(anna.empire_wallet_streak_claim()).rejects.toThrow(refusal);
});

test('two concurrent claims pay once', async () => {
  await link();
  await use();
  const claims = [anna.empire_wallet_streak_claim(), anna.empire_wallet_streak_claim()];
  const answers = await Promise.allSettled(claims);
  const refused = answers.flatMap((answer) => (answer.status === 'rejected' ? [answer.reason.message] : []));
  expect(refused).toEqual(['daily_done']);
});

test('guests have no streak', async () => {
  expect(await city.guest.empire_wallet_streak()).toEqual({ signed_in: false });
  await expect(city.guest.empire_wallet_streak_claim()).rejects.toThrow('not_signed_in');
});

test.each([
  [undefined, false],
  [{ dollars: 9.99 }, false],
  [{ dollars: 10 }, true],
  [{ dollars: 10, is_korl: false }, false],
])('a wallet %o has the discount: %s', async (wallet, on) => {
  if (wallet) await link(wallet);
  expect(await anna.empire_tlw_discount_me()).toEqual({ on });
});
