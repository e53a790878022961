import { expect, test } from 'vitest';
import { testCity } from '../../testing/city.ts';
import { clearLand, enrich } from '../../testing/land.ts';

const city = testCity();

test('the goals of a new player are reached one after the other', async () => {
  const [anna] = await city.players('@Anna');
  await clearLand(city);
  const goals = async () => (await anna.empire_me()).goals;
  expect(await goals()).toEqual([]);
  await anna.empire_buy_land({ p_x: 40, p_y: 40 });
  expect(await goals()).toEqual(['first plot']);
  await anna.empire_build({ p_x: 40, p_y: 40, p_item: 'lemonade' });
  expect(await goals()).toEqual(['first plot', 'first shop', 'level 2']);
  await enrich(city, anna, 60_000);
  const early = ['first plot', 'first shop', 'level 2', 'level 3', 'worth 75,000', 'car'];
  expect(await goals()).toEqual(early);
  const wallet = { player: anna.id, address: `0x${'a'.repeat(40)}`, is_korl: false, dollars: 0 };
  await city.atomic((call) => call.insert('wallets', [wallet]));
  expect(await goals()).toEqual([...early, 'wallet']);
});

test('the daily rent in the record can be collected a day later', async () => {
  const [anna] = await city.players('@Anna');
  await clearLand(city);
  await anna.empire_buy_land({ p_x: 40, p_y: 40 });
  await anna.empire_build({ p_x: 40, p_y: 40, p_item: 'lemonade' });
  await anna.empire_collect();
  const { rent } = await anna.empire_me();
  expect(rent).toBeGreaterThan(0);
  city.wait(24);
  expect((await anna.empire_me()).pending).toBe(rent);
});
