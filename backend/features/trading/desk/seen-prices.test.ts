import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { afterAll, expect, test, vi } from 'vitest';
import { HOUR } from '../../../../records/time.ts';
import type { DeskOrder } from '../../../../records/trading/desk.ts';
import { realPrices } from '../../../city/stock-exchange/real-prices.ts';
import type { ServerContext } from '../../../define.ts';
import { testCity } from '../../../testing/city.ts';
import { rowsOf, runJobs } from '../../../testing/desk.ts';
import { waitingOrders } from './waiting-orders.ts';

const city = testCity();
city.settings.vobbleOff = false;

const meanwhile = vi.fn();
/** Stands in for Finnhub. */
const market = createServer(async ({ url }, response) => {
  if (url?.includes('AVAX')) await meanwhile();
  response.end(JSON.stringify({ c: 10, t: Date.now() / 1000 }));
});
await new Promise<void>((ready) => market.listen(0, ready));
afterAll(() => market.close());

test('an order that is placed while real prices are asked for waits for the next one', async () => {
  // The stand-in uses the real time.
  vi.useRealTimers();
  const [anna] = await city.players('@Anna');
  const { port } = market.address() as AddressInfo;
  const settings = { ...city.settings, stockPrices: `http://localhost:${port}`, stockPricesKey: '' };
  const order = { p_symbol: 'AVAX', p_kind: 'limit_buy', p_trigger: 20, p_amount: 500 } as const;
  meanwhile.mockImplementationOnce(async () => {
    const now = await city.atomic(async (call) => call.now.getTime());
    city.wait((Date.now() + 1 - now) / HOUR);
    await anna.desk_order(order);
  });
  for (const status of ['open', 'done']) {
    await realPrices.runWithContext({ settings, atomic: city.atomic } as unknown as ServerContext);
    await runJobs(city, waitingOrders);
    expect(await rowsOf<DeskOrder>(city, 'desk_orders')).toEqual([expect.objectContaining({ status })]);
  }
});
