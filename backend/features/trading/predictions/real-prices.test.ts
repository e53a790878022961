import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { afterAll, expect, test } from 'vitest';
import type { SharedCall } from '../../../../records/trading/calls.ts';
import type { RoundStock } from '../../../../records/trading/predictions.ts';
import type { ServerContext } from '../../../define.ts';
import { testCity } from '../../../testing/city.ts';
import { rowsOf } from '../../../testing/desk.ts';
import { callingTraders } from '../calls/ai-traders.ts';
import { openRound, predictionRounds } from './rounds.ts';
import { predictionScores } from './scoring.ts';

const city = testCity();

let tradedAt = 0;
/** Stands in for Finnhub. */
const market = createServer((_request, response) => {
  response.end(JSON.stringify({ c: 123, t: tradedAt / 1000 }));
});
await new Promise<void>((ready) => market.listen(0, ready));
afterAll(() => market.close());

function context() {
  const { port } = market.address() as AddressInfo;
  const settings = { ...city.settings, stockPrices: `http://localhost:${port}`, stockPricesKey: '' };
  return { settings, atomic: city.atomic } as unknown as ServerContext;
}

test('AI traders of a new city call and predict from real prices only', async () => {
  city.settings.vobbleOff = false;
  tradedAt = Date.now() - 60 * 3_600_000;
  await predictionRounds.runWithContext(context());
  expect(await rowsOf(city, 'vobble_stocks')).toEqual([]);
  await callingTraders.runWithContext(context());
  const calls = await rowsOf<SharedCall>(city, 'brainstorm_feed');
  const stocks = calls.filter(({ symbol }) => symbol !== 'KORL' && symbol !== 'PEAK');
  expect(new Set(stocks.map((call) => call.price_at_call))).toEqual(new Set([123]));
  // The stocks are chosen by chance.
  expect(new Set(stocks.map(({ symbol }) => symbol)).size).toBeGreaterThan(1);
  await predictionRounds.runWithContext(context());
  expect(await rowsOf(city, 'vobble_stocks')).toHaveLength(8);
});

test.each([
  ['the last price of Friday', 0, true],
  ['not what a stock costs since Monday', 65, false],
])('after downtime at the last bell, counts %s', async (_name, hoursLater, counts) => {
  const bell = await city.atomic(async (call) => {
    await openRound(call);
    const bell = new Date(call.now.getTime() - 70 * 3_600_000);
    await call.all`update prediction_rounds set closes_at = ${bell}`;
    await call.all`update prediction_stocks set open_price = 100`;
    return bell.getTime();
  });
  tradedAt = bell + hoursLater * 3_600_000;
  await predictionScores.runWithContext(context());
  const closes = (await rowsOf<RoundStock>(city, 'vobble_stocks')).map(({ close_price }) => close_price);
  expect(closes.every((price) => price === 123)).toBe(counts);
});
