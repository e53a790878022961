import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { afterAll, expect, test } from 'vitest';
import type { DeskFill } from '../../../../records/trading/desk.ts';
import { testServer } from '../../../testing/city.ts';

let price = 0;
/** Stands in for Finnhub. */
const market = createServer((_request, response) => {
  response.end(JSON.stringify({ c: price, t: Date.now() / 1000 }));
});
await new Promise<void>((ready) => market.listen(0, ready));
afterAll(() => market.close());

const { port } = market.address() as AddressInfo;
const server = testServer({ STOCK_PRICES: `http://localhost:${port}`, VOBBLE_OFF: 'false' });

test('guests, too, trade at the first real price after their order', async () => {
  const buy = { p_handle: '@Gast', p_device: 'phone', p_symbol: 'AVAX', p_action: 'buy', p_amount: 1000 };
  const trade = (more = {}) => server.running.ask<DeskFill>('/rest/v1/rpc/desk_trade', { ...buy, ...more });
  await expect(trade()).rejects.toThrow('price_stale');
  price = 40;
  expect(await trade()).toMatchObject({ price: 40, qty: 25 });
  // Players could move the prices of the small coins.
  await expect(trade({ p_symbol: 'KORL' })).rejects.toThrow('bad_symbol');
  const order = { ...buy, p_symbol: 'KORL', p_kind: 'limit_buy', p_trigger: 1 };
  await expect(server.running.ask('/rest/v1/rpc/desk_order', order)).rejects.toThrow('bad_symbol');
});
