import { expect, test } from 'vitest';
import { testCity } from '../../testing/city.ts';
import { clearLand, enrich, give, openBuildings, wrongBalances } from '../../testing/land.ts';
import { propertyTrade } from './business.ts';

const city = testCity();

function trade() {
  return city.atomic((call) => propertyTrade.run(call));
}

test('the market always has twelve offers, which change', async () => {
  const offers = () =>
    city.atomic(
      (call) => call.all<{ id: number; seller: string; price: number; item: string }>`
      select * from page.empire_market_list order by price`,
    );
  await trade();
  const first = await offers();
  expect(new Set(first.map(({ seller }) => seller)).size).toBe(12);
  const [anna] = await city.players('@Anna');
  await give(city, anna, 1_000_000);
  await enrich(city, anna, 1_000_000);
  expect(await anna.empire_buy_listing({ p_id: first[0]?.id ?? 0 })).toBe(true);
  await trade();
  expect((await offers()).filter(({ id }) => first.some((offer) => offer.id === id))).toHaveLength(11);
  city.wait(73);
  await trade();
  const later = await offers();
  expect(later).toHaveLength(12);
  expect(later.filter(({ id }) => first.some((offer) => offer.id === id))).toEqual([]);
});

test('after a day, an AI player buys one offer a day, never above its cost', async () => {
  const [anna] = await city.players('@Anna');
  await clearLand(city);
  await give(city, anna, 100_000);
  await city.atomic((call) => call.all`update players set earned = 100000 where id = ${anna.id}`);
  for (const [p_x, p_price] of [
    [40, 15_000],
    [41, 5_000],
    [42, 5_000],
  ] as const) {
    await anna.empire_buy_land({ p_x, p_y: 40 });
    await anna.empire_build({ p_x, p_y: 40, p_item: 'lemonade' });
    await openBuildings(city);
    await anna.empire_list_sale2({ p_x, p_y: 40, p_price });
  }
  const left = async () => ((await anna.empire_me()).perks?.listings ?? []).map(({ x }) => x).sort();
  city.wait(5);
  await trade();
  expect(await left()).toEqual([40, 41, 42]);
  city.wait(20);
  const [ben] = await city.players('@Ben');
  await city.atomic(
    (call) => call.all`insert into payment_holds
      select 'property 41,40', ${ben.id}, ${call.now}::timestamptz + interval '10 minutes'`,
  );
  await trade();
  await trade();
  expect(await left(), 'somebody is about to pay for the first one').toEqual([40, 41]);
  city.wait(25);
  await trade();
  expect(await left()).toEqual([40]);
  expect(await wrongBalances(city)).toEqual([]);
});
