import { beforeEach, expect, test } from 'vitest';
import { type Caller, testCity } from '../../testing/city.ts';
import { clearLand, give, openBuildings } from '../../testing/land.ts';

const city = testCity();
const plot = { p_x: 40, p_y: 48 };
const nextPlot = { p_x: 41, p_y: 48 };
let anna: Caller;

beforeEach(async () => {
  await clearLand(city);
  [anna] = await city.players('@Anna');
});

test('reserves coins and a plot for the first shop', async () => {
  await expect(anna.empire_buy_land({ p_x: 43, p_y: 51 })).rejects.toThrow('first_plot_road');
  await anna.empire_buy_land(plot);
  expect((await anna.empire_me()).first_shop).toBe(5_000);
  await expect(anna.empire_build({ ...plot, p_item: 'tent' })).rejects.toThrow('first_shop_plot');
  await anna.empire_buy_land(nextPlot);
  await expect(anna.empire_build({ ...nextPlot, p_item: 'tent' })).rejects.toThrow('first_shop');
  await anna.empire_build({ ...plot, p_item: 'lemonade' });
  expect((await anna.empire_me()).first_shop).toBe(null);
  await give(city, anna, 2_000);
  await anna.empire_build({ ...nextPlot, p_item: 'tent' });
});

test("players short of coins get a cheaper first shop, but can't profit from selling it", async () => {
  await anna.empire_buy_land(plot);
  await give(city, anna, -(await anna.empire_me()).balance);
  await anna.empire_build({ ...plot, p_item: 'lemonade' });
  for (const _ of [1, 2]) {
    await anna.empire_collect().catch(() => {});
    await give(city, anna, -(await anna.empire_me()).balance);
    await anna.empire_sell_building(plot);
    expect(await anna.empire_me()).toMatchObject({ balance: 0, first_shop: 0 });
    await anna.empire_build({ ...plot, p_item: 'lemonade' });
    expect((await anna.empire_me()).balance).toBe(0);
    await openBuildings(city);
  }
});

test('savings also pay for the next first shop, whose sale refunds a part of the cost', async () => {
  await anna.empire_buy_land(plot);
  await anna.empire_build({ ...plot, p_item: 'lemonade' });
  await give(city, anna, 1_000 - (await anna.empire_me()).balance);
  await anna.empire_savings_deposit({ p_amount: 1_000 });
  await anna.empire_sell_building(plot);
  await give(city, anna, 3_000 - (await anna.empire_me()).balance);
  expect((await anna.empire_me()).first_shop).toBe(4_000);
  await anna.empire_build({ ...plot, p_item: 'lemonade' });
  expect(await anna.empire_savings_me()).toMatchObject({ amount: 0 });
  expect(await anna.empire_me()).toMatchObject({ balance: 0, spared: [{ x: 40, y: 48, coins: 1_000 }] });
  await openBuildings(city);
  expect(await anna.empire_sell_building(plot)).toEqual({ back: 2_400 });
});
