import { expect, test } from 'vitest';
import type { DeskAccount } from '../../../../records/trading/desk.ts';
import { drawPrices } from '../../../city/stock-exchange/prices.ts';
import type { Call, DeskDeal } from '../../../define.ts';
import { testCity } from '../../../testing/city.ts';
import { rowsOf } from '../../../testing/desk.ts';
import { movePoints } from './accounts.ts';
import { carryOut } from './deals.ts';
import { addPastPrices } from './past-prices.ts';

/** Copies the trade for another player, who has half as much and also wins 500 points in another game. */
async function copy(call: Call, [first]: DeskDeal[]) {
  const { player, part, ...deal } = first as DeskDeal;
  const follower = await call.one<{
    id: string;
  }>`select id from players where handle = '@Copy' and id <> ${player}`;
  if (!follower) return 0;
  await movePoints(call, [{ player: follower.id, points: 500 }]);
  await carryOut(call, [{ ...deal, player: follower.id, amount: 50_000 * part }]);
  return 1;
}

const city = testCity({ deskFollowing: { copy } });
city.settings.vobbleOff = false;

test('players and guests trade all that the desk has, and nothing beyond their points', async () => {
  const [anna] = await city.players('@Anna');
  const guest = { p_handle: '@Gast', p_device: 'phone' };
  const buy = { p_symbol: 'AVAX', p_action: 'buy', p_amount: 40_000 } as const;
  const { qty, price, pnl } = await anna.desk_trade(buy);
  expect([qty * price, pnl]).toEqual([expect.closeTo(40_000), null]);
  await anna.desk_trade({ ...buy, p_symbol: 'NVDA', p_action: 'short' });
  const half = await anna.desk_trade({ p_symbol: 'AVAX', p_action: 'sell', p_qty: qty / 2 });
  expect(half).toMatchObject({ amount: expect.closeTo(20_000), pnl: expect.any(Number) });
  for (const [wrong, code] of [
    [{ ...buy, p_amount: 60_000 }, 'not_enough_cash'],
    [{ ...buy, p_amount: 99.99 }, 'min_order'],
    [{ ...buy, p_symbol: 'BTC' }, 'bad_symbol'],
    [{ ...buy, p_action: 'cover' }, 'no_position'],
    [{ ...buy, p_amount: -5 }, 'bad_amount'],
  ] as const)
    await expect(anna.desk_trade(wrong)).rejects.toThrow(code);

  await city.guest.desk_trade({ ...guest, ...buy });
  await expect(city.guest.desk_trade({ ...guest, ...buy, p_device: 'laptop' })).rejects.toThrow(
    'handle_taken',
  );
  // Their order depends on how prices have moved.
  const accounts = await rowsOf<DeskAccount>(city, 'desk_leaders');
  expect(accounts.sort((one, other) => one.handle.localeCompare(other.handle))).toEqual([
    expect.objectContaining({
      handle_key: '@anna',
      fills: 3,
      // Positions from the opening bell earn a bonus.
      cash: expect.closeTo(40_000 + (half.pnl ?? 0) + half.bonus),
    }),
    expect.objectContaining({ handle_key: '@gast', fills: 1, cash: 60_000 }),
  ]);
  expect(await rowsOf(city, 'desk_portfolio')).toHaveLength(3);
});

test("trades can be copied, and points from other games don't count as results", async () => {
  const [anna] = await city.players('@Anna', '@Copy');
  const trade = await anna.desk_trade({ p_symbol: 'AVAX', p_action: 'buy', p_amount: 20_000 });
  expect(trade.copied).toBe(1);
  const accounts = await rowsOf<DeskAccount>(city, 'desk_leaders');
  expect(accounts.find(({ handle }) => handle === '@Copy')).toMatchObject({
    cash: expect.closeTo(90_500),
    value: expect.closeTo(100_500),
    week_pct: expect.closeTo(0),
  });
  await expect(
    city.atomic((call) => movePoints(call, [{ player: anna.id, points: -80_001 }])),
  ).rejects.toThrow('not_enough_cash');
});

test('a disabled desk refuses trades', async () => {
  const [anna] = await city.players('@Anna');
  city.settings.vobbleOff = true;
  const buy = anna.desk_trade({ p_symbol: 'AVAX', p_action: 'buy', p_amount: 40_000 });
  await expect(buy).rejects.toThrow('games_off');
  city.settings.vobbleOff = false;
});

test('charts cover two weeks even after longer downtime', async () => {
  await city.atomic(drawPrices);
  city.wait(16 * 24);
  await city.atomic(drawPrices);
  while (await city.atomic((call) => addPastPrices(call, 'AVAX')));
  const prices = await city.atomic(
    (call) => call.one<{ count: number }>`select count(*) from asset_prices
      where symbol = 'AVAX' and slot > ${call.now}::timestamptz - interval '14 days'`,
  );
  expect(prices?.count).toBeGreaterThan(600);
});
