import { expect, test } from 'vitest';
import { clearLand, give, wrongBalances } from '../city/testing.ts';
import { testCity } from '../testing.ts';
import { bailiff } from './bailiff.ts';
import { neighbours } from './neighbours.ts';

const city = testCity();

test('after three days in debt the bailiff sells the dearest buildings at half their price', async () => {
  await clearLand(city);
  const [anna] = await city.players('@Anna');
  await city.atomic((call) =>
    call.fill(
      'plots',
      ['lemonade', 'house', 'coffee'].map((item, index) => ({
        ...{ x: 40 + index, y: 48, owner: anna.id, land: 9_000, paid: 2_000, item },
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

test('neighbours go on building, and make room where land has run out', async () => {
  const look = () => city.atomic((call) => call.all`select x, y, item, upg from plots order by x, y`);
  const before = await look();
  await city.atomic(async (call) => {
    const everybody = await call.all<{ id: string }>`select id from players`;
    for (const { id } of everybody) await call.pay(id, 10_000_000, 'test');
  });
  for (let hours = 0; hours < 10; hours++) {
    city.wait(1);
    await city.atomic((call) => neighbours.run(call));
  }
  expect(await look()).not.toEqual(before);

  const [anna] = await city.players('@Anna');
  const free = () =>
    city.atomic(
      (call) =>
        call.all`select x, y from generate_series(48, 54) x, generate_series(40, 46) y except select x, y from plots`,
    );
  for (const plot of await free()) {
    await city.atomic((call) =>
      call.fill('plots', [{ ...(plot as object), owner: anna.id, land: 1, paid: 1 }]),
    );
  }
  await city.atomic((call) => neighbours.run(call));
  expect(await free()).not.toEqual([]);
  expect(await wrongBalances(city)).toEqual([]);
});
