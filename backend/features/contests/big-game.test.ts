import { beforeEach, expect, test } from 'vitest';
import { dateOf, startOfWeek } from '../../../records/week.ts';
import { playerOf } from '../../city/coins/debts.ts';
import { possibleFor } from '../../city/earning/mission-conditions.ts';
import { type Caller, testCity } from '../../testing/city.ts';
import { enrich, give, wrongBalances } from '../../testing/land.ts';
import { waitForBell } from '../../testing/stock-exchange.ts';
import { waitForMonday } from '../../testing/week.ts';
import { bigGameWeek } from './settled-bets.ts';

const city = testCity();
let anna: Caller;
let ben: Caller;

const FRIDAY = 4 * 24;

beforeEach(async () => {
  [anna, ben] = await city.players('@Anna', '@Ben');
  await give(city, anna, 20_000);
  await waitForMonday(city, 1);
  await city.atomic(bigGameWeek.run);
});

function work() {
  return city.atomic(bigGameWeek.run);
}

/** Fixes the price of the Nasdaq. */
function fix(price: number) {
  return city.atomic(
    (call) => call.all`insert into asset_prices (symbol, slot, at, price)
      values ('QQQ', date_bin('10 minutes', ${call.now}, timestamptz 'epoch'), ${call.now}, ${price})
      on conflict (symbol, slot) do update set price = excluded.price`,
  );
}

async function balance(player: Caller) {
  return (await player.empire_me()).balance;
}

test('a bet is only a mission if betting stays open all day', async () => {
  const canBet = () =>
    city.atomic(async (call) => (await possibleFor(call, await playerOf(call, anna.id))).bet);
  expect((await anna.empire_game_info()).open).toBe(true);
  expect(await canBet()).toBe(false);
  city.wait(6 * 24);
  expect(await canBet()).toBe(true);
});

test('a bet is placed once, on one side, for no more than a usual day', async () => {
  const before = await anna.empire_game_info();
  expect(before).toMatchObject({
    bull: 10_000,
    bear: 10_000,
    players: 0,
    open: true,
    mine: null,
    most: 5_000,
  });
  await expect(anna.empire_bet({ p_side: 'bull', p_amount: 99 })).rejects.toThrow('too_small');
  await expect(anna.empire_bet({ p_side: 'bull', p_amount: 5_001 })).rejects.toThrow('bet_limit');
  await expect(anna.empire_bet({ p_side: 'cow' as 'bull', p_amount: 100 })).rejects.toThrow('bad_side');
  const after = await anna.empire_bet({ p_side: 'bull', p_amount: 4_000 });
  expect(after).toMatchObject({ bull: 14_000, players: 1, mine: { side: 'bull', amount: 4_000 } });
  await expect(anna.empire_bet({ p_side: 'bear', p_amount: 100 })).rejects.toThrow('already_bet');
  await waitForBell(city, 0);
  await expect(ben.empire_bet({ p_side: 'bear', p_amount: 100 })).rejects.toThrow('bets_closed');
  expect(await wrongBalances(city)).toEqual([]);
});

test.each([
  ['the Bulls win', 103, 'bull', 3, 7_600, 0, 'you won 7,600 ¢'],
  ['the Bears win', 98.5, 'bear', -1.5, 0, 1_900, 'your 4,000 ¢ are gone'],
  ['a flat week', 100.04, null, 0.04, 4_000, 1_000, 'your 4,000 ¢ came back'],
] as const)('%s', async (_, price, winner, move, forBull, forBear, news) => {
  await anna.empire_bet({ p_side: 'bull', p_amount: 4_000 });
  await ben.empire_bet({ p_side: 'bear', p_amount: 1_000 });
  const [annas, bens] = [await balance(anna), await balance(ben)];
  await waitForBell(city, 0);
  await fix(100);
  city.wait(FRIDAY);
  await fix(price);
  expect(await anna.empire_game_info()).toMatchObject({
    open: false,
    move,
    mine: { side: 'bull' },
    last: null,
  });
  city.wait(6.5);
  await work();
  await work();
  const { mine, last, open } = await anna.empire_game_info();
  expect({ mine, open }).toEqual({ mine: null, open: true });
  expect(last).toMatchObject({ winner, move, mine: { amount: 4_000, payout: forBull } });
  expect(last?.pool).toBe(winner ? 28_000 : 25_000);
  expect(await balance(anna)).toBe(annas + forBull);
  expect(await balance(ben)).toBe(bens + forBear);
  const notices = await city.atomic((call) => call.all`select text from notices where player = ${anna.id}`);
  expect(notices).toEqual([{ text: expect.stringContaining(news) }]);
  await enrich(city, anna, 1_000);
  const { bets } = (await anna.empire_profile({ p_handle: '@Anna' })) ?? {};
  expect(bets).toEqual({ won: winner === 'bull' ? 1 : 0, played: 1 });
  expect(await wrongBalances(city)).toEqual([]);
});

test("Friday's last real price decides, even if it arrives after the bell", async () => {
  await anna.empire_bet({ p_side: 'bull', p_amount: 1_000 });
  await waitForBell(city, 0);
  await fix(100);
  city.wait(FRIDAY + 6.4);
  await fix(99);
  await city.atomic((call) => call.all`update asset_prices set is_real = true`);
  city.wait(0.15);
  await work();
  // Until then, the result of an earlier week isn't shown as this week's.
  const monday = dateOf(startOfWeek(await city.atomic(async (call) => call.now)));
  await city.atomic((call) => call.all`insert into big_games values (${monday}::date - 7, 2, 'bear', 20000)`);
  expect((await anna.empire_game_info()).last).toBeNull();
  await fix(101);
  await city.atomic((call) => call.all`update asset_prices set is_real = true`);
  city.wait(0.15);
  await work();
  expect((await anna.empire_game_info()).last).toMatchObject({ winner: 'bull', move: 1 });
});

test('players can bet on the next week from the Friday close on', async () => {
  await anna.empire_bet({ p_side: 'bull', p_amount: 1_000 });
  await waitForBell(city, 0);
  await fix(100);
  city.wait(FRIDAY + 6.5);
  await fix(110);
  await work();
  const next = await anna.empire_bet({ p_side: 'bear', p_amount: 2_000 });
  expect(next).toMatchObject({ bull: 10_000, bear: 12_000, move: 0, mine: { side: 'bear', amount: 2_000 } });
  await waitForMonday(city, 1);
  expect(await anna.empire_game_info()).toMatchObject({ open: true, mine: { amount: 2_000 } });
  await expect(anna.empire_bet({ p_side: 'bull', p_amount: 100 })).rejects.toThrow('already_bet');
  expect(await wrongBalances(city)).toEqual([]);
});

test('after downtime at the Friday close, the last price before it decides', async () => {
  await anna.empire_bet({ p_side: 'bear', p_amount: 1_000 });
  const before = await balance(anna);
  await waitForBell(city, 0);
  await fix(100);
  city.wait(FRIDAY - 24);
  await fix(90);
  await waitForMonday(city, 9);
  await fix(200);
  await work();
  expect(await balance(anna)).toBe(before + 1_900);
  const { last, bull, bear, open } = await anna.empire_game_info();
  expect(last).toMatchObject({ winner: 'bear', move: -10 });
  expect({ bull, bear, open }).toEqual({ bull: 10_000, bear: 10_000, open: true });
  expect(await wrongBalances(city)).toEqual([]);
});
