import { expect, test } from 'vitest';
import { setMarketDay } from '../../city/hall/market-day.ts';
import { drawPrices } from '../../city/stock-exchange/prices.ts';
import { testCity } from '../../testing/city.ts';
import { clearLand } from '../../testing/land.ts';
import { waitForBell } from '../../testing/stock-exchange.ts';

const city = testCity();

test('every rent follows the day on the Nasdaq', async () => {
  await clearLand(city);
  const [anna] = await city.players('@Anna');
  await city.atomic((call) =>
    call.insert('plots', [{ x: 43, y: 51, owner: anna.id, land: 9_000, paid: 2_000, item: 'lemonade' }]),
  );
  await city.atomic((call) => call.all`delete from market_moods`);
  // Makes the players older, so that no starter boost ends during the test.
  await city.atomic(
    (call) => call.all`update players set created_at = ${call.now}::timestamptz - interval '90 days'`,
  );
  const usual = await anna.empire_rate({ px: 43, py: 51 });
  const day = () => city.atomic((call) => call.one<{ mult: number }>`select mult from market_day`);
  const moods = new Set<number>();
  const hasSeenBoth = () => Math.min(...moods) < 1 && Math.max(...moods) > 1;
  for (let days = 0; days < 200 && !hasSeenBoth(); days++) {
    await waitForBell(city, 6);
    await city.atomic(drawPrices);
    await city.atomic(setMarketDay);
    const mult = (await day())?.mult ?? 0;
    moods.add(mult);
    const rate = await anna.empire_rate({ px: 43, py: 51 });
    // After a week without food, hunger lowers the rent, too.
    if (days < 3) expect(Math.abs(rate - usual * mult)).toBeLessThan(1.5);
  }
  expect(hasSeenBoth()).toBe(true);
});
