import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { afterAll, expect, test } from 'vitest';
import { testServer } from '../../testing/city.ts';

let answer = {};
const asked: unknown[] = [];
/** In the place of Finnhub. */
const market = createServer(({ url, headers }, response) => {
  asked.push([url, headers['x-finnhub-token']]);
  response.end(JSON.stringify(answer));
});
await new Promise<void>((ready) => market.listen(0, ready));
afterAll(() => market.close());

const { port } = market.address() as AddressInfo;
const server = testServer({ STOCK_PRICES: `http://localhost:${port}/api/v1`, STOCK_PRICES_KEY: 'ours' });

test('an order is carried out at the price that the real market has after it, and at no old one', async () => {
  const { access_token: token } = await server.running.join('@trader');
  const buy = (by?: string) =>
    server.running.ask<{ qty: number }>(
      '/rest/v1/rpc/empire_stock_buy',
      { p_sym: 'BTC', p_coins: 1_000 },
      by,
    );
  await expect(buy()).rejects.toThrow('not_signed_in');
  expect(asked).toEqual([]);
  const now = Date.now() / 1000;
  for (const untold of [{}, { c: 0, t: now }, { c: 50_000, t: now - 3_600 }]) {
    answer = untold;
    await expect(buy(token)).rejects.toThrow('no_price');
  }
  answer = { c: 50_000, t: now };
  expect((await buy(token)).qty).toBeCloseTo(995 / 50_000, 9);
  expect(asked.at(-1)).toEqual(['/api/v1/quote?symbol=BINANCE%3ABTCUSDT', 'ours']);
});
