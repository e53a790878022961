import { expect, test } from 'vitest';
import { stockProfits } from '../../city/stock-exchange/profits.ts';
import { type Caller, testCity } from '../../testing/city.ts';
import { give, wrongBalances } from '../../testing/land.ts';
import { waitForBell } from '../../testing/stock-exchange.ts';

const city = testCity();

const buy = (player: Caller, p_sym: string, p_coins: number) => player.empire_stock_buy({ p_sym, p_coins });
const sell = (player: Caller, p_sym: string, p_part: 0.5 | 1) => player.empire_stock_sell({ p_sym, p_part });

function fix(symbol: string, price: number) {
  return city.atomic(async (call) => {
    await call.all`update assets set swing = 0 where symbol = ${symbol}`;
    await call.all`update asset_prices set price = ${price} where symbol = ${symbol}`;
  });
}

test('a stock is bought, held for a quarter of an hour, and sold by halves', async () => {
  const [anna] = await city.players('@Anna');
  await give(city, anna, 100_000);
  await waitForBell(city, 1);
  await fix('NVDA', 100);
  const { balance } = await anna.empire_me();
  await expect(buy(anna, 'NVDA', 99)).rejects.toThrow('trade_low');
  await expect(buy(anna, 'NVDA', 1_000_000)).rejects.toThrow('no_coins');
  expect((await buy(anna, 'NVDA', 20_000)).qty).toBeCloseTo(199);
  await expect(sell(anna, 'NVDA', 0.5)).rejects.toThrow('hold_15');
  city.wait(0.26);
  await buy(anna, 'NVDA', 10_000);
  await expect(sell(anna, 'NVDA', 1)).rejects.toThrow('hold_15');
  await fix('NVDA', 150);
  // Half of 298.5 shares, minus the fee and half of the price paid.
  expect(await sell(anna, 'NVDA', 0.5)).toEqual({ pnl: 22_275 - 15_000 });
  const { pos, trades } = await anna.empire_stocks_info();
  const fresh = expect.closeTo(99.5);
  expect(pos).toEqual([expect.objectContaining({ s: 'NVDA', value: 22_387, cost: 15_000, fresh })]);
  expect(trades.map(({ side, coins, pnl }) => [side, coins, pnl])).toEqual([
    ['sell', 22_275, 7_275],
    ['buy', 10_000, 0],
    ['buy', 20_000, 0],
  ]);
  city.wait(0.26);
  const both = await Promise.allSettled([sell(anna, 'NVDA', 1), sell(anna, 'NVDA', 1)]);
  expect(both).toMatchObject([{ value: { pnl: 7_275 } }, { reason: { code: 'no_position' } }]);
  expect((await anna.empire_me()).balance).toBe(balance - 30_000 + 2 * 22_275);
  expect(await wrongBalances(city)).toEqual([]);
});

test('stocks and funds rest while their exchange is closed, and crypto never does', async () => {
  const [anna] = await city.players('@Anna');
  await give(city, anna, 100_000);
  await waitForBell(city, 6.4);
  await buy(anna, 'AAPL', 1_000);
  await buy(anna, 'SPY', 1_000);
  expect((await anna.empire_stocks_info()).opens).toBe(null);
  city.wait(0.2);
  const { opens, prices } = await anna.empire_stocks_info();
  expect(new Date(opens ?? 0).getUTCMinutes()).toBe(30);
  await expect(buy(anna, 'AAPL', 1_000)).rejects.toThrow('no_price');
  await expect(sell(anna, 'SPY', 1)).rejects.toThrow(/no_price|hold_15/);
  city.wait(1);
  await expect(sell(anna, 'AAPL', 1)).rejects.toThrow('no_price');
  await buy(anna, 'BTC', 1_000);
  await expect(buy(anna, 'IXIC', 1_000)).rejects.toThrow('no_price');
  const later = await anna.empire_stocks_info();
  const moved = later.prices.filter(({ p }, index) => p !== prices[index]?.p);
  expect(new Set(moved.map(({ kind }) => kind))).toEqual(new Set(['crypto']));
});

test('profits since a moment include earlier and remaining assets, and the largest stake', async () => {
  const players = await city.players('@Anna', '@Ben', '@Carl');
  const [anna, ben] = players;
  for (const player of players) await give(city, player, 100_000);
  await fix('BTC', 100);
  await buy(anna, 'BTC', 20_000);
  city.wait(24);
  const since = await city.atomic(async (call) => call.now);
  city.wait(1);
  // The price doubles now. Earlier prices stay the same.
  await city.atomic(async (call) => {
    await call.all`insert into asset_prices values ('BTC', ${call.now}, ${call.now}, 200)`;
  });
  await sell(anna, 'BTC', 0.5);
  await buy(ben, 'BTC', 10_000);
  const profits = await city.atomic((call) =>
    stockProfits(
      call,
      players.map(({ id }) => id),
      since,
    ),
  );
  expect(new Map(profits.map(({ player, ...rest }) => [player, rest]))).toEqual(
    new Map([
      [anna.id, { profit: 19_800, invested: 19_900 }],
      [ben.id, { profit: -50, invested: 10_000 }],
    ]),
  );
});
