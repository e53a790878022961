import { expect, test } from 'vitest';
import { nextMidnight } from '../../../../records/day.ts';
import { HOUR, MINUTE } from '../../../../records/time.ts';
import type { DeskNews } from '../../../../records/trading/create.ts';
import type { DeskAccount, DeskOrder, DeskPosition } from '../../../../records/trading/desk.ts';
import type { Duel } from '../../../../records/trading/trader.ts';
import { testCity } from '../../../testing/city.ts';
import { traders } from '../../../testing/clans.ts';
import { rowsOf, runJobs, setPrice } from '../../../testing/desk.ts';
import { waitForBell } from '../../../testing/stock-exchange.ts';
import { waitForFriday, waitForMonday } from '../../../testing/week.ts';
import { deskTraders } from './ai-traders.ts';
import { waitingOrders } from './waiting-orders.ts';
import { deskValues } from './week.ts';

const city = testCity();
city.settings.vobbleOff = false;

const AVAX = { p_symbol: 'AVAX', p_amount: 50_000 };

/** A player's account after the desk has applied the latest prices. */
async function accountOf(key: string) {
  await runJobs(city, deskValues);
  const account = (await rowsOf<DeskAccount>(city, 'desk_leaders')).find(
    ({ handle_key }) => handle_key === key,
  );
  return account as DeskAccount;
}

function race() {
  return city.atomic(
    (
      call,
    ) => call.all`select handle, desk_points > 0 as won, trading from race join players on players.id = player
      where desk_points is not null order by week, handle`,
  );
}

/** The notices that players get at the desk. */
async function deskNews() {
  const news = await rowsOf<DeskNews & { handle_key: string }>(city, 'desk_news');
  return news.map(({ handle_key, kind, about, points }) => [handle_key, kind, about, points]).sort();
}

test("a week's result counts for duels and the race until the bell, then restarts at zero", async () => {
  const [anna, ben] = await traders(city, '@Anna', '@Ben');
  await waitForMonday(city, 1);
  const { price } = await anna.desk_trade({ ...AVAX, p_action: 'buy' });
  await ben.desk_trade({ ...AVAX, p_action: 'short' });
  await anna.duel_create({ p_opponent: 'ben' });
  expect(await deskNews()).toEqual([['@ben', 'challenge', '@Anna', null]]);
  const [duel] = await rowsOf<Duel>(city, 'duels');
  await ben.duel_respond({ p_id: duel?.id ?? 0, p_accept: true });
  await setPrice(city, 'AVAX', 1.16 * price);
  expect(await accountOf('@anna')).toMatchObject({
    week_pct: expect.closeTo(8),
    total_pct: expect.closeTo(8),
  });
  const standing = [
    { handle: '@Anna', won: true, trading: 20 },
    { handle: '@Ben', won: false, trading: 0 },
  ];
  expect(await race()).toEqual(standing);

  await waitForFriday(city, 1);
  await setPrice(city, 'AVAX', 1.3 * price);
  await runJobs(city, deskValues);
  expect(await race()).toEqual(standing);
  await waitForMonday(city, 0.1);
  await runJobs(city, deskValues);
  expect(await rowsOf<Duel>(city, 'duels')).toEqual([
    expect.objectContaining({ status: 'done', winner_key: '@anna', a_points: 750, b_points: -500 }),
  ]);
  expect(await deskNews()).toEqual([
    ['@anna', 'duel', '@Ben', 1250],
    ['@ben', 'duel', '@Anna', -1250],
  ]);
  expect(await accountOf('@anna')).toMatchObject({ week_pct: 0, total_pct: expect.closeTo(15) });
});

test('declining a challenge or blocking its sender removes it from the news', async () => {
  const [anna, ben, cleo] = await traders(city, '@Anna', '@Ben', '@Cleo');
  await waitForMonday(city, 1);
  await runJobs(city, deskValues);
  await anna.duel_create({ p_opponent: 'ben' });
  const [duel] = await rowsOf<Duel>(city, 'duels');
  await cleo.duel_create({ p_opponent: 'ben' });
  await ben.duel_respond({ p_id: duel?.id ?? 0, p_accept: false });
  expect(await deskNews()).toEqual([['@ben', 'challenge', '@Cleo', null]]);
  await ben.empire_block({ p_handle: '@Cleo', p_on: true });
  expect(await deskNews()).toEqual([]);
});

test('the first sale in a week counts for its race', async () => {
  const [anna] = await traders(city, '@Anna');
  const { price } = await anna.desk_trade({ ...AVAX, p_action: 'buy' });
  await waitForMonday(city, 1);
  await runJobs(city, deskValues);
  await setPrice(city, 'AVAX', 1.16 * price);
  await anna.desk_trade({ p_symbol: 'AVAX', p_action: 'sell' });
  await runJobs(city, deskValues);
  expect((await race()).at(-1)).toEqual({ handle: '@Anna', won: true, trading: expect.any(Number) });
});

test('the winner of the day is final at 23:58', async () => {
  const [anna] = await city.players('@Anna');
  const now = await city.atomic(async (call) => call.now);
  const soon = 10 * MINUTE;
  city.wait((nextMidnight(new Date(now.getTime() + soon)).getTime() - soon - now.getTime()) / HOUR);
  const { price } = await anna.desk_trade({ ...AVAX, p_action: 'buy' });
  await setPrice(city, 'AVAX', 1.1 * price);
  await runJobs(city, deskValues);
  city.wait(0.15);
  await setPrice(city, 'AVAX', price / 2);
  await runJobs(city, deskValues);
  const days = await city.atomic(
    (call) => call.all<{ pct: number }>`select pct from desk_days where player = ${anna.id} order by day`,
  );
  expect(days.map(({ pct }) => Math.round(pct))).toEqual([5, -29]);
});

test('positions opened at the bell earn double, up to 1,000 points that count for no result', async () => {
  const [anna] = await city.players('@Anna');
  await waitForBell(city, 0.05);
  const { price } = await anna.desk_trade({ ...AVAX, p_action: 'buy' });
  await anna.desk_trade({ ...AVAX, p_action: 'short' });
  city.wait(1);
  await setPrice(city, 'AVAX', 1.05 * price);
  const half = await anna.desk_trade({ p_symbol: 'AVAX', p_action: 'sell', p_qty: 12_500 / price });
  expect(half.bonus).toBeCloseTo(half.pnl ?? 0, 4);
  expect(half.bonus).toBeGreaterThan(400);
  const all = await anna.desk_trade({ p_symbol: 'AVAX', p_action: 'sell' });
  expect(half.bonus + all.bonus).toBeCloseTo(1000, 4);
  expect(await anna.desk_trade({ p_symbol: 'AVAX', p_action: 'cover' })).toMatchObject({ bonus: 0 });
  const { value, total_pct } = await accountOf('@anna');
  expect(value).toBeCloseTo(101_000 + 1000 * total_pct, 4);
});

test('at night, stocks trade at their last price, which also triggers orders', async () => {
  const [anna] = await city.players('@Anna');
  await waitForBell(city, 8);
  const NVDA = { p_symbol: 'NVDA', p_amount: 10_000 };
  const { price } = await anna.desk_trade({ ...NVDA, p_action: 'buy' });
  expect(await anna.desk_trade({ ...NVDA, p_action: 'buy' })).toMatchObject({ price });
  await anna.desk_order({ ...NVDA, p_kind: 'limit_buy', p_trigger: price * 1.01 });
  await anna.desk_order({ ...NVDA, p_kind: 'limit_buy', p_trigger: price * 0.99 });
  await runJobs(city, waitingOrders);
  const orders = await rowsOf<DeskOrder>(city, 'desk_orders');
  expect(orders.map(({ status }) => status).sort()).toEqual(['done', 'open']);
});

test('orders without points or a position fail, and a short can only lose its stake', async () => {
  const [anna] = await city.players('@Anna');
  const { price } = await anna.desk_trade({ ...AVAX, p_action: 'buy' });
  for (const order of [
    { p_kind: 'stop_loss', p_trigger: 1.1 * price },
    { p_kind: 'take_profit', p_trigger: 0.9 * price },
  ] as const)
    await expect(anna.desk_order({ p_symbol: 'AVAX', ...order })).rejects.toThrow('price_reached');
  await anna.desk_order({ p_symbol: 'AVAX', p_kind: 'stop_loss', p_trigger: price / 2 });
  await anna.desk_order({ ...AVAX, p_kind: 'limit_buy', p_trigger: price / 3 });
  await anna.desk_trade({ p_symbol: 'AVAX', p_action: 'sell' });
  await anna.desk_trade({ p_symbol: 'KO', p_amount: 60_000, p_action: 'buy' });
  const { price: shorted } = await anna.desk_trade({ p_symbol: 'KORL', p_amount: 10_000, p_action: 'short' });
  await setPrice(city, 'AVAX', price / 4);
  await setPrice(city, 'KORL', shorted * 3);
  await runJobs(city, waitingOrders);
  const orders = await rowsOf<DeskOrder>(city, 'desk_orders');
  expect(orders.map(({ kind, status }) => `${kind} ${status}`).sort()).toEqual([
    'limit_buy failed',
    'stop_loss cancelled',
  ]);
  const left = await rowsOf<DeskPosition>(city, 'desk_portfolio');
  expect(left.map(({ symbol }) => symbol)).toEqual(['KO']);
  expect(Math.abs((await accountOf('@anna')).total_pct + 10)).toBeLessThan(3);
});

test('AI traders all start together, then trade one by one', async () => {
  await runJobs(city, deskTraders);
  const bots = await city.atomic((call) => call.all`select id from players where is_bot`);
  expect(await rowsOf(city, 'desk_feed')).toHaveLength(bots.length);
  await runJobs(city, deskTraders, deskTraders);
  expect(await rowsOf(city, 'desk_feed')).toHaveLength(bots.length + 2);
});
