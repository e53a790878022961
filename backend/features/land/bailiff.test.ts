import { expect, test } from 'vitest';
import { testCity } from '../../testing/city.ts';
import { clearLand, give, wrongBalances } from '../../testing/land.ts';
import { bailiff } from './bailiff.ts';

const city = testCity();

test('after three days in debt the bailiff sells the dearest buildings at half their price', async () => {
  await clearLand(city);
  const [anna] = await city.players('@Anna');
  await city.atomic((call) =>
    call.fill(
      'plots',
      ['lemonade', 'house', 'coffee'].map((item, index) => ({
        x: 40 + index,
        y: 48,
        owner: anna.id,
        land: 9_000,
        paid: 2_000,
        item,
      })),
    ),
  );
  await give(city, anna, -14_000);
  await give(city, anna, 5_000);
  await give(city, anna, -8_000);
  const visit = () => city.atomic((call) => bailiff.run(call));
  city.wait(71);
  await visit();
  expect(await anna.empire_me()).toMatchObject({ balance: -7_000, tiles: 3 });
  city.wait(1);
  await visit();
  expect(await anna.empire_me()).toMatchObject({ balance: 3_000, debt_since: null });
  const left = await city.atomic(
    (call) => call.all`select item from plots where owner = ${anna.id} order by x`,
  );
  expect(left).toEqual([{ item: 'lemonade' }, { item: null }, { item: null }]);
  expect(await wrongBalances(city)).toEqual([]);
});
