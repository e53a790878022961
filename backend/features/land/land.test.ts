import { beforeEach, expect, test } from 'vitest';
import { type Caller, testCity } from '../../testing/city.ts';
import { openCrowd } from '../../testing/crowd.ts';
import { clearLand, enrich, give, wrongBalances } from '../../testing/land.ts';
import { empire_buy_land, empire_buy_parcel } from './land.ts';

const city = testCity();
let anna: Caller;
let ben: Caller;

beforeEach(async () => {
  await clearLand(city);
  [anna, ben] = await city.players('@Anna', '@Ben');
});

function at(x: number, y: number) {
  return { p_x: x, p_y: y };
}

/** Creates a clan with these players. */
function found(tag: string, ...members: Caller[]) {
  return city.atomic(async (call) => {
    const clan = await call.one<{
      id: number;
    }>`insert into clans (name, tag, logo) values (${tag}, ${tag}, '{}')
      returning id`;
    await call.all`update players set clan = ${clan?.id} where id = any(${members.map(({ id }) => id)})`;
  });
}

test('land is bought for the price shown and sold for half of it', async () => {
  const price = await anna.empire_land_price({ px: 40, py: 48 });
  const buy = (p_price: number) => anna.empire_buy_land({ ...at(40, 48), p_price });
  await expect(buy(price - 50), 'it has got dearer since').rejects.toThrow('price_changed');
  expect(await buy(price)).toEqual({ price });
  expect(await anna.empire_me()).toMatchObject({ balance: 10_000 - price, tiles: 1, value: price });
  expect(await anna.empire_land_price({ px: 41, py: 48 })).toBeGreaterThan(price);
  await expect(ben.empire_sell_land(at(40, 48))).rejects.toThrow('not_yours');
  expect(await anna.empire_sell_land(at(40, 48))).toEqual({ back: Math.floor(price / 2) });
  expect(await anna.empire_me()).toMatchObject({ tiles: 0, value: 0 });
  expect(await wrongBalances(city)).toEqual([]);
});

test("savings don't change the price of the first plot, and can pay for it", async () => {
  const price = await anna.empire_land_price({ px: 40, py: 48 });
  await anna.empire_savings_deposit({ p_amount: 5_000 });
  expect(await anna.empire_buy_land(at(40, 48))).toEqual({ price });
  expect(await anna.empire_savings_me()).toMatchObject({ amount: 5_000 - price });
  expect(await wrongBalances(city)).toEqual([]);
});

test.each([
  ['a street', 39, 50],
  ['Wall Street', 35, 35],
  ['the square of a clan', 51, 51],
  ['the AVAX Shop', 37, 35],
  ['the NFT Studio', 33, 35],
  ['the strip beside the railway', 30, 70],
  ['the beach', 64, 10],
  ['the airport', 3, 60],
  ['the lake', 11, 11],
  ['the stadium', 33, 58],
  ['the river', 38, 47],
  ['a car park at the airport', 13, 60],
  ['land outside the map', 2_000_000_000, -5],
])("%s can't be bought", async (_where, x, y) => {
  await expect(anna.empire_buy_land(at(x, y))).rejects.toThrow('not_buildable');
  await expect(anna.empire_land_price({ px: x, py: y })).rejects.toThrow('not_buildable');
});

test('only land that is free is sold, to players with coins', async () => {
  await anna.empire_buy_land(at(40, 48));
  await expect(ben.empire_buy_land(at(40, 48))).rejects.toThrow('tile_taken');
  await give(city, ben, -10_001);
  await expect(ben.empire_buy_land(at(41, 48))).rejects.toThrow('in_debt');
  await give(city, ben, 2);
  await city.atomic((call) =>
    call.insert('plots', [{ x: 41, y: 49, owner: ben.id, land: 9_000, paid: 2_000 }]),
  );
  await expect(ben.empire_buy_land(at(41, 48))).rejects.toThrow('no_coins');
  await expect(city.guest.empire_buy_land(at(41, 48))).rejects.toThrow('not_signed_in');
});

test('plots must be adjacent, within the neighbourhoods that the level allows', async () => {
  await give(city, anna, 1_000_000);
  await anna.empire_buy_land(at(40, 48));
  await expect(anna.empire_buy_land(at(44, 48))).rejects.toThrow('not_adjacent');
  await expect(anna.empire_buy_land(at(40, 40))).rejects.toThrow('area_limit');
  for (const [x, y] of [
    [41, 49],
    [42, 49],
    [42, 50],
  ] as const)
    await anna.empire_buy_land(at(x, y));
  await expect(anna.empire_buy_land(at(42, 51))).rejects.toThrow('max_tiles');
  await enrich(city, anna, 50_000);
  await anna.empire_buy_land(at(40, 40));
});

test('players without free land beside theirs can buy elsewhere in the neighbourhood', async () => {
  await anna.empire_buy_land(at(40, 48));
  await city.atomic(
    (call) => call.all`insert into plots (x, y, owner, land, paid)
      values (41, 48, ${ben.id}, 1, 1), (40, 49, ${ben.id}, 1, 1)`,
  );
  await anna.empire_buy_land(at(44, 52));
});

test('the last plots of a neighbourhood are kept for newcomers', async () => {
  await city.atomic(async (call) => {
    await call.all`insert into plots (x, y, owner, land, paid)
      select x, y, ${ben.id}, 1, 1 from generate_series(40, 46) x, generate_series(48, 54) y where x < 46 or y < 51`;
    await call.all`insert into plots (x, y, owner, land, paid)
      select x, 40, ${anna.id}, 1, 1 from generate_series(40, 46) x`;
  });
  await enrich(city, anna, 1_000_000);
  await give(city, anna, 1_000_000);
  await expect(anna.empire_buy_land(at(46, 52))).rejects.toThrow('kept_for_newcomers');
  const [carla] = await city.players('@Carla');
  await carla.empire_buy_land(at(46, 52));
});

test('a clan claims an empty block, builds there alone and pays less', async () => {
  await expect(anna.empire_buy_land({ ...at(40, 48), p_claim: true })).rejects.toThrow('no_clan');
  await found('OAK', anna);
  await found('ELM', ben);
  const price = await anna.empire_land_price({ px: 42, py: 48 });
  await expect(anna.empire_buy_land({ ...at(43, 51), p_claim: true })).rejects.toThrow('not_buildable');
  await anna.empire_buy_land({ ...at(40, 48), p_claim: true });
  expect(await anna.empire_me()).toMatchObject({ clan: { tag: 'OAK', block: 59 } });
  await expect(anna.empire_buy_land({ ...at(40, 40), p_claim: true })).rejects.toThrow('clan_has_district');
  await expect(ben.empire_buy_land(at(42, 48))).rejects.toThrow('clan_district');
  await expect(ben.empire_buy_land({ ...at(42, 48), p_claim: true })).rejects.toThrow('district_taken');
  await expect(anna.empire_buy_land(at(43, 51))).rejects.toThrow('not_buildable');
  await anna.empire_sell_land(at(40, 48));
  expect(await anna.empire_land_price({ px: 42, py: 48 })).toBeLessThan(price);
});

test.each([
  ['downtown_is_open', 34, 36],
  ['war_block', 42, 33],
  ['block_not_empty', 40, 48],
])("clans can't claim a block: %s", async (code, x, y) => {
  await found('OAK', anna);
  await ben.empire_buy_land(at(41, 48));
  await expect(anna.empire_buy_land({ ...at(x, y), p_claim: true })).rejects.toThrow(code);
});

test('a parcel costs less than its plots, and never includes the square of a clan', async () => {
  await give(city, anna, 10_000);
  const parcel = { ...at(40, 48), p_size: 2 };
  const { ok, approx, one_by_one } = await anna.empire_parcel_price(parcel);
  expect(ok).toBe(true);
  // Prices are rounded to fifties.
  expect(Math.abs(approx - 0.9 * one_by_one)).toBeLessThanOrEqual(4 * 50);
  const before = (await anna.empire_me()).balance;
  await expect(anna.empire_buy_parcel({ ...parcel, p_price: approx - 50 })).rejects.toThrow('price_changed');
  expect(await anna.empire_buy_parcel(parcel)).toEqual({ plots: 4, price: approx });
  expect(await anna.empire_me()).toMatchObject({ balance: before - approx, tiles: 4 });
  await found('ELM', ben);
  await city.atomic((call) => call.all`update clans set block = 50 where tag = 'ELM'`);
  await enrich(city, ben, 60_000_000);
  await give(city, ben, 10_000_000);
  expect(await ben.empire_buy_parcel({ ...at(40, 40), p_size: 7 })).toMatchObject({ plots: 48 });
  await expect(ben.empire_buy_parcel({ ...at(44, 48), p_size: 5 })).rejects.toThrow('bad_size');
  await expect(ben.empire_buy_parcel({ ...at(46, 48), p_size: 2 })).rejects.toThrow('not_buildable');
  expect(await ben.empire_parcel_price({ ...at(40, 49), p_size: 2 })).toMatchObject({ ok: false });
});

test('only one of many concurrent buyers gets a plot', async () => {
  const { store, refusals, pool, close } = await openCrowd(8);
  try {
    const free = { p_x: 32, p_y: 36, p_claim: null, p_price: null };
    await store.atomic((call) => call.all`delete from plots where x = 32 and y = 36`);
    const refused = await refusals((call) => empire_buy_land.run(call, free, city.settings));
    expect(refused).toEqual(Array(7).fill('tile_taken'));
    const { rows } = await pool.query(`select handle, balance, sum(delta) as ledger, count(*) as entries
      from players join ledger on player = players.id where handle like '@Buyer%' group by players.id order by 2`);
    expect(rows.map(({ balance, ledger }) => balance - ledger)).toEqual(Array(8).fill(0));
    expect(rows.filter(({ balance }) => balance < 10_000)).toHaveLength(1);
  } finally {
    await close();
  }
});

test('if two parcels overlap, one buyer gets all plots', async () => {
  const { store, refusals, close } = await openCrowd(2);
  try {
    await store.atomic(async (call) => {
      await call.all`delete from plots where x between 40 and 46 and y between 48 and 54`;
      await call.all`update players set balance = 1000000 where handle like '@Buyer%'`;
    });
    // A retried transaction has to ask for the same parcel.
    const buyers: string[] = [];
    const refused = await refusals(async (call) => {
      const { id } = await call.me();
      if (!buyers.includes(id)) buyers.push(id);
      return empire_buy_parcel.run(
        call,
        { p_x: 40 + buyers.indexOf(id), p_y: 48, p_size: 2, p_price: null },
        city.settings,
      );
    });
    expect(refused).toEqual(['tile_taken']);
    const owners = await store.atomic(
      (call) => call.all`select owner, count(*) as plots from plots
      where x between 40 and 46 and y between 48 and 54 group by owner`,
    );
    expect(owners).toMatchObject([{ plots: 4 }]);
  } finally {
    await close();
  }
});
