import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { afterAll, expect, test } from 'vitest';
import type { RoundStock } from '../../../../records/trading/predictions.ts';
import type { Errand } from '../../../define.ts';
import { testCity } from '../../../testing/city.ts';
import { rowsOf } from '../../../testing/desk.ts';
import { openRound } from './rounds.ts';
import { predictionScores } from './scoring.ts';

const city = testCity();

let tradedAt = 0;
/** In the place of Finnhub. */
const market = createServer((_request, response) => {
  response.end(JSON.stringify({ c: 123, t: tradedAt / 1000 }));
});
await new Promise<void>((ready) => market.listen(0, ready));
afterAll(() => market.close());

test.each([
  ['the last price of Friday', 0, true],
  ['not what a stock costs since Monday', 65, false],
])('a server that was down at the last bell counts %s', async (_name, hoursLater, counts) => {
  const { port } = market.address() as AddressInfo;
  const bell = await city.atomic(async (call) => {
    await openRound(call);
    const bell = new Date(call.now.getTime() - 70 * 3_600_000);
    await call.all`update prediction_rounds set closes_at = ${bell}`;
    await call.all`update prediction_stocks set open_price = 100`;
    return bell.getTime();
  });
  tradedAt = bell + hoursLater * 3_600_000;
  const settings = { ...city.settings, stockPrices: `http://localhost:${port}`, stockPricesKey: '' };
  await predictionScores.go({ settings, atomic: city.atomic } as unknown as Errand);
  const closes = (await rowsOf<RoundStock>(city, 'vobble_stocks')).map(({ close_price }) => close_price);
  expect(closes.every((price) => price === 123)).toBe(counts);
});
