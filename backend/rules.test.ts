import { beforeEach, expect, test } from 'vitest';
import { ownBuilding } from './city/plots/buildings.ts';
import { ending, int, measure, proc, type RecordFields, recordPart, rentBonus } from './define.ts';
import { type Caller, testCity } from './testing/city.ts';
import { clearLand, openBuildings, wrongBalances } from './testing/land.ts';
import { playedInRace, waitForMonday } from './testing/week.ts';

const VET = 500;
const EGGS = 700;

/**
 * A feature for the test: hens live beside a shop, bring guests and lay eggs. The vet is paid when the shop is sold.
 */
const hen_buy = proc({ p_x: int, p_y: int }, async (call, { p_x: x, p_y: y }) => {
  const me = await call.me();
  const { building } = await ownBuilding(call, me, { x, y }, 'no_shop');
  await call.insert('hens', [{ building, player: me.id }]);
});
const hen_eggs = proc({}, async (call) => call.pay((await call.me()).id, EGGS, 'treasure'));

const city = testCity({
  procedures: { hen_buy, hen_eggs },
  record: {
    hens: recordPart(async (call, { id }): Promise<RecordFields> => {
      const hens = await call.all`select building from hens where player = ${id}`;
      return { hens: hens.length } as object;
    }),
  },
  rentBonuses: {
    hens: rentBonus({
      factor: async (call, { id }) => ((await call.one`select from hens where player = ${id}`) ? 3 : 1),
    }),
  },
  measures: {
    hens: measure({
      stateEvents: ['parkRides'],
      readProgress: (call, { id }) => call.one`select count(*) as "parkRides" from hens where player = ${id}`,
    }),
  },
  endings: {
    hens: ending({
      owed: async (call, { building }) =>
        (await call.one`select from hens where building = ${building}`) ? VET : 0,
      end: (call, { building }) => call.all`delete from hens where building = ${building}`,
    }),
  },
});

type Farmer = Caller & {
  hen_buy(at: { p_x: number; p_y: number }): Promise<void>;
  hen_eggs(): Promise<number>;
};
const SHOP = { p_x: 40, p_y: 40 };
let anna: Farmer;

beforeEach(async () => {
  await city.atomic((call) => call.all`create table hens (building bigint, player text)`);
  await clearLand(city);
  [anna] = (await city.players('@Anna')) as [Farmer];
  await anna.empire_buy_land(SHOP);
  await anna.empire_build({ ...SHOP, p_item: 'lemonade' });
});

test("a new feature can add to the player's record, to rents and to income", async () => {
  await waitForMonday(city);
  const { rent, ...others } = await anna.empire_me();
  expect(others).toMatchObject({ hens: 0 });
  await anna.hen_buy(SHOP);
  expect(await anna.empire_me()).toMatchObject({ hens: 1, rent: 3 * rent });

  await anna.hen_eggs();
  expect((await anna.empire_wallstreet()).me?.week.rent).toBe(EGGS);
  expect(await playedInRace(city, anna)).toBe(EGGS);
});

test('a new feature can tie something to a building', async () => {
  const { back } = await anna.empire_sell_building(SHOP);
  await anna.empire_build({ ...SHOP, p_item: 'lemonade' });
  await openBuildings(city);
  await anna.hen_buy(SHOP);
  expect(await anna.empire_sell_building(SHOP)).toEqual({ back: back - VET });
  expect(await anna.empire_me()).toMatchObject({ hens: 0 });
  expect(await wrongBalances(city)).toEqual([]);
});
