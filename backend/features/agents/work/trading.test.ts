import { expect, test, vi } from 'vitest';
import { tradingHours } from '../../../city/stock-exchange/hours.ts';
import type { ServerContext } from '../../../define.ts';
import { hire, runAgents } from '../../../testing/agents.ts';
import { type Caller, testCity } from '../../../testing/city.ts';
import { clearLand, give, giveShops, wrongBalances } from '../../../testing/land.ts';
import { waitForBell } from '../../../testing/stock-exchange.ts';
import { stockTraders } from './trading.ts';

const city = testCity();
const limits = {
  symbols: ['NVDA'],
  per_trade: 10_000,
  max_total: 10_000,
  tp: 10,
  sl: 5,
  dip: 2,
  keep: 1_000,
};

function fix(price: number, symbol = 'NVDA') {
  return city.atomic(async (call) => {
    await call.all`update assets set swing = 0 where symbol = ${symbol}`;
    await call.all`insert into asset_prices (symbol, slot, at, price)
      values (${symbol}, date_bin('10 minutes', ${call.now}, timestamptz 'epoch'), ${call.now}, ${price})
      on conflict (symbol, slot) do update set at = excluded.at, price = excluded.price`;
  });
}

async function investor(coins: number) {
  const [anna] = await city.players('@Anna');
  await clearLand(city);
  await giveShops(city, [anna]);
  await give(city, anna, coins);
  await waitForBell(city, 1);
  await city.atomic((call) => call.all`delete from asset_prices where symbol = 'NVDA'`);
  await fix(100);
  city.wait(0.26);
  return { anna, p_agent: await hire(anna, 'Ticker', 'trader') };
}

async function positionsOf(player: Caller) {
  const { agents } = await player.agent_jobs_me({});
  return agents[0]?.positions.map(({ s, cost }) => [s, cost]);
}

/** Lets the agent check the market at this price, a quarter of an hour after the last time. */
async function checkMarket(price: number) {
  await fix(price);
  await runAgents(city);
  city.wait(0.26);
}

test('a trader buys after a drop, sells at its stop loss, and leaves the stock alone for a day', async () => {
  const { anna, p_agent } = await investor(40_000);
  await anna.agent_trader_set({ p_agent, p_cfg: limits });
  await checkMarket(99);
  expect(await positionsOf(anna)).toEqual([]);
  await checkMarket(98);
  expect(await positionsOf(anna)).toEqual([['NVDA', 10_000]]);
  await checkMarket(96);
  expect(await positionsOf(anna)).toEqual([['NVDA', 10_000]]);
  const { balance } = await anna.empire_me();
  await checkMarket(90);
  expect(await positionsOf(anna)).toEqual([]);
  // From 98 to 90, with a fee of 0.5 % each time.
  const back = Math.floor(((10_000 * 0.995) / 98) * 90 * 0.995);
  expect((await anna.empire_me()).balance).toBe(balance + back);
  const news = await city.atomic((call) => call.all`select text from notices where player = ${anna.id}`);
  expect(news).toEqual([{ text: expect.stringMatching(/^📉 Ticker sold NVDA for you: -\d+ ¢$/) }]);
  await checkMarket(80);
  expect(await positionsOf(anna)).toEqual([]);
  expect(await wrongBalances(city)).toEqual([]);
});

test('a trader waits while the exchange is closed, and its owner can sell everything when it is open', async () => {
  const { anna, p_agent } = await investor(40_000);
  const buysFrom = async () => (await anna.agent_jobs_me({})).agents[0]?.job?.buys_from;
  await anna.agent_trader_set({ p_agent, p_cfg: { ...limits, dip: 0 } });
  await checkMarket(100);
  expect(await buysFrom()).toBeNull();
  const toJob = { p_agent, p_active: true, p_markup: 1, p_job: 'fisher' };
  await expect(anna.agent_job_set(toJob)).rejects.toThrow('trader_open');
  // The exchange closes six and a half hours after it opens.
  city.wait(6);
  await checkMarket(50);
  expect(await positionsOf(anna)).toEqual([['NVDA', 10_000]]);
  await expect(anna.agent_trader_sell_all({ p_agent })).rejects.toThrow('no_price');
  const { next } = await city.atomic(tradingHours);
  expect(await buysFrom()).toBe(next.toISOString());
  await waitForBell(city, 1);
  await fix(200);
  const tomorrow = await city.atomic(async ({ now }) => now.getTime() + 86_400_000);
  await anna.agent_trader_sell_all({ p_agent });
  expect(await positionsOf(anna)).toEqual([]);
  expect(Date.parse((await buysFrom()) ?? '')).toBeGreaterThanOrEqual(tomorrow);
  await anna.agent_job_set(toJob);
  expect(await wrongBalances(city)).toEqual([]);
});

test('selling everything lists what has to wait for the exchange', async () => {
  const { anna, p_agent } = await investor(40_000);
  await fix(50_000, 'BTC');
  const both = { symbols: ['NVDA', 'BTC'], max_total: 20_000, dip: 0, tp: 0, sl: 0 };
  await anna.agent_trader_set({ p_agent, p_cfg: { ...limits, ...both } });
  await checkMarket(100);
  await checkMarket(100);
  expect(await positionsOf(anna)).toHaveLength(2);
  city.wait(6);
  expect(await anna.agent_trader_sell_all({ p_agent })).toEqual(['NVDA']);
  expect(await positionsOf(anna)).toEqual([['NVDA', 10_000]]);
});

test('a trader can buy while another asset has no price to sell at', async () => {
  const { anna, p_agent } = await investor(40_000);
  const set = (symbols: string[]) =>
    anna.agent_trader_set({ p_agent, p_cfg: { ...limits, symbols, max_total: 20_000, dip: 0 } });
  await fix(50_000, 'BTC');
  await set(['NVDA']);
  await checkMarket(100);
  await fix(200);
  await set(['NVDA', 'BTC']);
  vi.stubGlobal('fetch', async ({ search }: URL) =>
    Response.json(search.includes('NVDA') ? {} : { c: 50_000, t: Date.now() / 1000 }),
  );
  const settings = { ...city.settings, stockPrices: 'http://market.test', stockPricesKey: '' };
  await stockTraders.runWithContext({ settings, atomic: city.atomic } as unknown as ServerContext);
  expect((await positionsOf(anna))?.sort()).toEqual([
    ['BTC', 10_000],
    ['NVDA', 10_000],
  ]);
});

test('a trader never goes beyond the limits of its owner', async () => {
  const { anna, p_agent } = await investor(12_000);
  const set = (more: object) => anna.agent_trader_set({ p_agent, p_cfg: { ...limits, dip: 0, ...more } });
  for (const [refusal, more] of [
    ['bad_symbols', { symbols: [] }],
    ['bad_symbols', { symbols: ['NVDA', 'NVDA'] }],
    ['bad_symbols', { symbols: ['NVDA', 'AAPL', 'TSLA', 'BTC', 'ETH', 'SPY'] }],
    ['bad_symbol', { symbols: ['IXIC'] }],
    ['bad_limits', { per_trade: 99 }],
    ['bad_limits', { max_total: 9_999 }],
    ['bad_limits', { keep: -1 }],
    ['bad_limits', { sl: '5' }],
  ] as const)
    await expect(set(more)).rejects.toThrow(refusal);
  const { balance } = await anna.empire_me();
  await set({ keep: balance - 9_999 });
  await checkMarket(100);
  expect(await positionsOf(anna)).toEqual([]);
  await set({ keep: balance - 10_000 });
  // The owner spends a coin after the agent has decided to buy, while it waits for the price.
  const atomic: typeof city.atomic = async (work) => {
    const done = await city.atomic(work);
    if (JSON.stringify(done)?.includes('"side":"buy"'))
      await city.atomic((call) => call.charge(anna.id, 1, 'gift'));
    return done;
  };
  await runAgents({ ...city, atomic });
  expect(await positionsOf(anna)).toEqual([]);
  await set({ keep: balance - 11_000 });
  await checkMarket(100);
  expect(await positionsOf(anna)).toEqual([['NVDA', 10_000]]);
  await expect(anna.agent_trader_sell_all({ p_agent })).resolves.toEqual([]);
  await set({ per_trade: 1_000, max_total: 1_500, keep: 0 });
  await checkMarket(100);
  expect(await positionsOf(anna)).toEqual([]);
});
