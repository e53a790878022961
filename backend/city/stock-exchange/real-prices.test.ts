import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { afterAll, expect, test } from 'vitest';
import type { AgentJobsMe } from '../../../records/agents/work.ts';
import type { MeRecord } from '../../../records/city.ts';
import { testServer } from '../../testing/city.ts';

let answer = {};
/** The asset for which the market has no price. */
let silent = 'nothing';
const requests: unknown[] = [];
/** Stands in for Finnhub. */
const market = createServer(({ url, headers }, response) => {
  requests.push([url, headers['x-finnhub-token']]);
  response.end(JSON.stringify(url?.includes(silent) ? {} : answer));
});
await new Promise<void>((ready) => market.listen(0, ready));
afterAll(() => market.close());

const { port } = market.address() as AddressInfo;
const server = testServer({ STOCK_PRICES: `http://localhost:${port}/api/v1`, STOCK_PRICES_KEY: 'ours' });

test('orders use the first real market price after them, never an older one', async () => {
  const { access_token: token } = await server.running.join('@trader');
  const buy = (by?: string) =>
    server.running.ask<{ qty: number }>(
      '/rest/v1/rpc/empire_stock_buy',
      { p_sym: 'BTC', p_coins: 1_000 },
      by,
    );
  await expect(buy()).rejects.toThrow('not_signed_in');
  expect(requests).toEqual([]);
  const now = Date.now() / 1000;
  for (const answerWithoutPrice of [{}, { c: 0, t: now }, { c: 50_000, t: now - 3_600 }]) {
    answer = answerWithoutPrice;
    await expect(buy(token)).rejects.toThrow('no_price');
  }
  answer = { c: 50_000, t: now };
  expect((await buy(token)).qty).toBeCloseTo(995 / 50_000, 9);
  expect(requests.at(-1)).toEqual(['/api/v1/quote?symbol=BINANCE%3ABTCUSDT', 'ours']);
});

test("invalid or excessive orders of one player don't stop others from trading", async () => {
  const { access_token: token } = await server.running.join('@vandal');
  const buy = (p_coins: number) =>
    server.running.ask('/rest/v1/rpc/empire_stock_buy', { p_sym: 'BTC', p_coins }, token);
  // Also counts the city's own request, one for each asset.
  const questions = () => requests.filter((request) => String(request).includes('BTC')).length;
  const before = questions();
  for (let order = 0; order < 3; order++) await expect(buy(1e12)).rejects.toThrow('no_coins');
  expect(questions() - before).toBeLessThan(2);
  answer = {};
  for (let order = 0; order < 25; order++) await buy(100).catch(() => {});
  expect(questions() - before).toBeLessThan(20);
});

test('agents trade at real prices, and owners sell at the current ones', async () => {
  const { access_token: token } = await server.running.join('@owner');
  const ask = <Answer>(name: string, args = {}) =>
    server.running.ask<Answer>(`/rest/v1/rpc/${name}`, args, token);
  // The test will move the city's clock ahead of this one.
  const later = Date.now() / 1000 + 7_200;
  answer = { c: 50_000, t: later };
  const look = { p_role: 'trader', p_emoji: '📈', p_color: '#3ad1a0' };
  const { id: p_agent } = await ask<{ id: number }>('net_create', { p_name: 'Ticker', ...look });
  await ask('agent_job_set', { p_agent, p_job: 'trader', p_active: true, p_markup: 1 });
  const limits = { per_trade: 1_000, max_total: 1_000, tp: 0, sl: 0, dip: 0, keep: 0 };
  await ask('agent_trader_set', { p_agent, p_cfg: { symbols: ['BTC'], ...limits } });
  const positions = async () => (await ask<AgentJobsMe>('agent_jobs_me')).agents[0]?.positions;
  await server.running.advance(60, 'city');
  await expect.poll(positions).toEqual([expect.objectContaining({ s: 'BTC', cost: 1_000 })]);
  await expect(ask('agent_trader_sell_all', { p_agent })).rejects.toThrow('hold_15');

  await server.running.advance(960, 'city');
  answer = {};
  await expect(ask('agent_trader_sell_all', { p_agent })).rejects.toThrow('no_price');
  const { balance } = await ask<MeRecord>('empire_me');
  answer = { c: 100_000, t: later };
  await ask('agent_trader_sell_all', { p_agent });
  expect((await ask<MeRecord>('empire_me')).balance).toBe(balance + Math.floor(2 * 995 * 0.995));
});

test("an asset without a price doesn't stop an agent's other trades", async () => {
  const { access_token: token } = await server.running.join('@patient');
  const ask = <Answer>(name: string, args = {}) =>
    server.running.ask<Answer>(`/rest/v1/rpc/${name}`, args, token);
  answer = { c: 50_000, t: Date.now() / 1000 + 72_000 };
  // An agent only buys an asset for certain if it has been traded before.
  await ask('empire_stock_buy', { p_sym: 'AVAX', p_coins: 100 });
  silent = 'AVAX';
  const look = { p_role: 'trader', p_emoji: '📈', p_color: '#3ad1a0' };
  const { id: p_agent } = await ask<{ id: number }>('net_create', { p_name: 'Patience', ...look });
  await ask('agent_job_set', { p_agent, p_job: 'trader', p_active: true, p_markup: 1 });
  const limits = { per_trade: 500, max_total: 1_500, tp: 0, sl: 0, dip: 0, keep: 0 };
  await ask('agent_trader_set', { p_agent, p_cfg: { symbols: ['AVAX', 'BTC'], ...limits } });
  const positions = async () =>
    (await ask<AgentJobsMe>('agent_jobs_me')).agents[0]?.positions
      .map(({ s, cost }) => `${s} ${cost}`)
      .sort();
  await server.running.advance(60, 'city');
  await expect.poll(positions).toEqual(['BTC 500']);
  await server.running.advance(960, 'city');
  await expect.poll(positions).toEqual(['BTC 1000']);
  silent = 'nothing';
  await server.running.advance(960, 'city');
  await expect.poll(positions).toEqual(['AVAX 500', 'BTC 1000']);

  await server.running.advance(960, 'city');
  silent = 'AVAX';
  expect(await ask('agent_trader_sell_all', { p_agent })).toEqual(['AVAX']);
  expect(await positions()).toEqual(['AVAX 500']);
});
