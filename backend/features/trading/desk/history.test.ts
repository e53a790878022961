import { expect, test } from 'vitest';
import type { DeskPoint } from '../../../../records/trading/desk.ts';
import { dateOf } from '../../../../records/week.ts';
import { deleteOldPrices } from '../../../city/stock-exchange/prices.ts';
import { testCity } from '../../../testing/city.ts';
import { rowsOf, runJobs } from '../../../testing/desk.ts';
import { waitForBell } from '../../../testing/stock-exchange.ts';
import { deskHistory } from './history.ts';

const city = testCity();
city.settings.vobbleOff = false;

test('a past day of the S&P 500 stays one point when half of its prices are deleted', async () => {
  await waitForBell(city, 7);
  await city.atomic(
    (call) => call.all`insert into asset_prices (symbol, slot, at, price) select 'SPY', hour, hour, 600
      from date_trunc('hour', ${call.now}::timestamptz) today, generate_series(1, 6) ago,
        lateral (select today - ago * interval '1 hour' as hour) its`,
  );
  await runJobs(city, deskHistory);
  city.wait(8 * 24);
  await runJobs(city, deskHistory);
  city.wait(7 * 24 - 4);
  await city.atomic(deleteOldPrices);
  await runJobs(city, deskHistory);
  const points = await rowsOf<DeskPoint>(city, 'desk_history');
  const days = points.map(({ at }) => dateOf(new Date(at)));
  expect(days.length).toBeGreaterThan(0);
  expect(days).toEqual([...new Set(days)]);
});
