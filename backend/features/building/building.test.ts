import { beforeEach, expect, test } from 'vitest';
import { type Caller, testCity } from '../../testing/city.ts';
import { clearLand, enrich, give, openBuildings, wrongBalances } from '../../testing/land.ts';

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

function settle(player: Caller, ...plots: [x: number, y: number][]) {
  return city.atomic((call) =>
    call.insert(
      'plots',
      plots.map(([x, y]) => ({ x, y, owner: player.id, land: 9_000, paid: 2_000 })),
    ),
  );
}

/** The items on a square of plots, row by row. */
async function standing(x: number, y: number, size: number) {
  const plots = await city.atomic(
    (call) => call.all<{ item: string | null }>`select item from plots
      where x >= ${x} and x < ${x + size} and y >= ${y} and y < ${y + size} order by y, x`,
  );
  return plots.map(({ item }) => item);
}

test('a building is built, turned, moved and sold by its owner alone', async () => {
  await settle(anna, [40, 48], [41, 48]);
  await settle(ben, [42, 48]);
  await anna.empire_build({ ...at(40, 48), p_item: 'lemonade' });
  expect(await anna.empire_me()).toMatchObject({ balance: 5_000, value: 9_000 + 2_000 + 5_000, level: 2 });

  await expect(ben.empire_rotate({ ...at(40, 48), p_rot: 1 })).rejects.toThrow('not_yours');
  await expect(anna.empire_rotate({ ...at(40, 48), p_rot: 4 })).rejects.toThrow('bad_rot');
  await expect(anna.empire_rotate({ ...at(41, 48), p_rot: 1 })).rejects.toThrow('nothing_here');
  await anna.empire_rotate({ ...at(40, 48), p_rot: 1 });

  const to = (p_tx: number, p_ty: number) => ({ ...at(40, 48), p_tx, p_ty });
  await expect(ben.empire_move(to(42, 48))).rejects.toThrow('not_yours');
  await expect(anna.empire_move(to(42, 48))).rejects.toThrow('not_yours');
  await anna.empire_move(to(41, 48));
  expect(await standing(40, 48, 2)).toEqual([null, 'lemonade']);
  const [moved] = await city.atomic((call) => call.all`select rot from plots where x = 41 and y = 48`);
  expect(moved).toEqual({ rot: 1 });
  await expect(anna.empire_move(to(40, 48))).rejects.toThrow('nothing_here');

  await expect(anna.empire_sell_land(at(41, 48))).rejects.toThrow('sell_building_first');
  await expect(ben.empire_sell_building(at(41, 48))).rejects.toThrow('not_yours');
  // She has replaced the building on another device, and still sees the old one here.
  const before = { ...at(41, 48), p_item: 'bakery' };
  await expect(anna.empire_sell_building(before)).rejects.toThrow('building_changed');
  expect(await anna.empire_sell_building({ ...before, p_item: 'lemonade' })).toEqual({ back: 3_000 });
  await expect(anna.empire_sell_building(at(41, 48))).rejects.toThrow('nothing_built');
  expect(await wrongBalances(city)).toEqual([]);
});

test.each([
  ['bad_item', 'castle'],
  ['bad_item', 'constructor'],
  ['bad_item', 'big_part'],
  ['bad_item', 'cityhall'],
  ['bad_item', 'trophy_gold'],
  ['bad_item', 'custom'],
  ['need_parcel', 'taxico'],
  ['level_low', 'palace'],
  ['holder_only', 'korltower'],
  ['industry_zone', 'in_watertower'],
  ['wrong_zone', 'marina'],
  ['wrong_zone', 'tikibar'],
  ['no_road', 'tent'],
  ['no_road', 'park'],
  ['no_coins', 'house'],
])('on a plot within a town block, returns %s for %s', async (code, p_item) => {
  await settle(anna, [43, 51]);
  if (code !== 'level_low') await enrich(city, anna, 2_000_000);
  await give(city, anna, code === 'no_coins' ? -9_000 : 1_000_000);
  if (code === 'no_coins') await settle(anna, [43, 50], [43, 49]);
  if (code === 'no_coins') await anna.empire_build({ ...at(43, 50), p_item: 'road' });
  await expect(anna.empire_build({ ...at(43, 51), p_item })).rejects.toThrow(code);
});

test("another player's road gives access, too", async () => {
  await settle(anna, [43, 51], [44, 51]);
  await settle(ben, [42, 51], [41, 51]);
  await ben.empire_build({ ...at(42, 51), p_item: 'road' });
  await anna.empire_build({ ...at(43, 51), p_item: 'tent' });
  await expect(anna.empire_build({ ...at(43, 51), p_item: 'tent' })).rejects.toThrow('tile_built');
  await expect(ben.empire_build({ ...at(43, 51), p_item: 'tent' })).rejects.toThrow('not_yours');
  await ben.empire_move({ ...at(42, 51), p_tx: 41, p_ty: 51 });
  expect(await standing(41, 51, 1)).toEqual(['road']);
});

test('a large building stands on a whole square, its code on the largest x and y', async () => {
  await settle(anna, [40, 48], [41, 48], [42, 48], [40, 49], [41, 49], [42, 49]);
  await enrich(city, anna, 2_000_000);
  await give(city, anna, 1_000_000);
  await expect(anna.empire_build_big({ ...at(42, 48), p_item: 'taxico' })).rejects.toThrow('need_parcel');
  await anna.empire_build_big({ ...at(40, 48), p_item: 'taxico' });
  expect(await standing(40, 48, 2)).toEqual(['big_part', 'big_part', 'big_part', 'taxico']);

  await anna.empire_rotate({ ...at(40, 48), p_rot: 2 });
  await expect(anna.empire_move({ ...at(40, 48), p_tx: 42, p_ty: 50 })).rejects.toThrow('not_yours');
  await anna.empire_move({ ...at(40, 48), p_tx: 42, p_ty: 48 });
  expect(await standing(40, 48, 3)).toEqual([null, 'big_part', 'big_part', null, 'big_part', 'taxico']);
  await settle(anna, [42, 50]);
  await expect(anna.empire_move({ ...at(41, 48), p_tx: 42, p_ty: 50 })).rejects.toThrow('move_blocked');

  // Of two possible squares, the building takes the one next to the street.
  await settle(anna, [43, 48], [43, 49], [43, 50]);
  await anna.empire_move({ ...at(41, 48), p_tx: 40, p_ty: 48 });
  await anna.empire_move({ ...at(40, 48), p_tx: 42, p_ty: 49 });
  expect(await standing(42, 48, 2)).toEqual(['big_part', 'big_part', 'big_part', 'taxico']);

  expect(await anna.empire_sell_building(at(43, 49))).toEqual({ back: 144_000 });
  expect(await standing(40, 48, 4)).toEqual(Array(10).fill(null));
});

test('a car is parked at home, moves with the driveway, and drives off when that is sold', async () => {
  await settle(anna, [40, 48], [41, 48]);
  await anna.empire_build({ ...at(40, 48), p_item: 'driveway' });
  const cars = (rows: object[]) => city.atomic((call) => call.insert('vehicles', rows));
  await cars([
    { id: 901, owner: anna.id, model: 'taxi', paid: 0 },
    { id: 902, owner: anna.id, model: 'yacht', paid: 0 },
    { id: 903, owner: ben.id, model: 'taxi', paid: 0 },
  ]);
  const parked = () => city.atomic((call) => call.all`select x, y from vehicles where id = 901`);
  const park = (x: number, p_car: number | null) => anna.empire_park({ ...at(x, 48), p_car });
  await expect(park(41, 901)).rejects.toThrow('not_driveway');
  await expect(park(40, 902)).rejects.toThrow('no_car');
  await expect(park(40, 903)).rejects.toThrow('no_car');
  await park(40, 901);
  const driving = () =>
    city.atomic((call) => call.all`select x from page.empire_traffic where handle = '@Anna'`);
  expect(await driving()).toHaveLength(1);
  await anna.empire_move({ ...at(40, 48), p_tx: 41, p_ty: 48 });
  await anna.empire_move({ ...at(41, 48), p_tx: 41, p_ty: 48 });
  expect(await parked()).toEqual([{ x: 41, y: 48 }]);
  await park(41, null);
  expect(await driving()).toHaveLength(2);
  await park(41, 901);
  await anna.empire_sell_building(at(41, 48));
  expect(await parked()).toEqual([{ x: null, y: null }]);
});

test('an upgrade pays out the rent so far, then raises it', async () => {
  await settle(anna, [40, 48], [41, 48]);
  await give(city, anna, 30_000);
  await anna.empire_build({ ...at(40, 48), p_item: 'lemonade' });
  await anna.empire_build({ ...at(41, 48), p_item: 'path' });
  await expect(anna.empire_upgrade(at(41, 48))).rejects.toThrow('no_upgrade');
  await expect(ben.empire_upgrade(at(40, 48))).rejects.toThrow('not_yours');
  const before = await anna.empire_me();
  expect(before.pending).toBeGreaterThan(0);
  expect(await anna.empire_upgrade(at(40, 48))).toEqual({ upg: 1 });
  const after = await anna.empire_me();
  expect(after).toMatchObject({ balance: before.balance + before.pending - 2_500, pending: 0 });
  expect(after.rent).toBeCloseTo(before.rent * 1.25);
  await expect(anna.empire_upgrade({ ...at(40, 48), p_upg: 1 })).rejects.toThrow('upgraded_already');
  await expect(anna.empire_upgrade({ ...at(40, 48), p_upg: 4 })).rejects.toThrow('max_upgrade');
  expect(await anna.empire_upgrade({ ...at(40, 48), p_upg: 3 })).toEqual({ upg: 3 });
  expect((await anna.empire_me()).balance).toBe(after.balance - 3_750 - 5_000);
  await openBuildings(city);
  await expect(anna.empire_upgrade(at(40, 48))).rejects.toThrow('max_upgrade');
  expect(await wrongBalances(city)).toEqual([]);
});

test('factories never move into town', async () => {
  await city.atomic((call) => call.all`delete from plots where x = 16 and y = 74`);
  await settle(anna, [40, 48], [16, 74]);
  await enrich(city, anna, 100_000);
  await give(city, anna, 100_000);
  await anna.empire_build({ ...at(16, 74), p_item: 'in_watertower' });
  await expect(anna.empire_move({ ...at(16, 74), p_tx: 40, p_ty: 48 })).rejects.toThrow('industry_zone');
});

test('a trophy goes from the cabinet to a plot and back, even in debt', async () => {
  await settle(anna, [40, 48], [41, 48]);
  await settle(ben, [42, 48]);
  await city.atomic(
    (call) =>
      call.all`insert into awards (id, player, item, place, round) values (7, ${anna.id}, 'trophy_gold', 1, 3)`,
  );
  await give(city, anna, -20_000);
  const award = { id: 7, item: 'trophy_gold', place: 1, round: 3 };
  expect((await anna.empire_me()).awards).toEqual([award]);
  await expect(ben.empire_place_award({ ...at(42, 48), p_id: 7 })).rejects.toThrow('no_award');
  await anna.empire_place_award({ ...at(40, 48), p_id: 7 });
  await expect(anna.empire_place_award({ ...at(41, 48), p_id: 7 })).rejects.toThrow('no_award');
  await expect(anna.empire_place_award({ ...at(40, 48), p_id: 7 })).rejects.toThrow('tile_built');
  await anna.empire_move({ ...at(40, 48), p_tx: 41, p_ty: 48 });
  expect((await anna.empire_me()).awards).toEqual([]);
  expect(await anna.empire_sell_building(at(41, 48))).toEqual({ back: 0 });
  expect((await anna.empire_me()).awards).toEqual([award]);
  await expect(anna.empire_build({ ...at(41, 48), p_item: 'road' })).rejects.toThrow('in_debt');
});

test("selling a partly removed mall leaves others' plots alone", async () => {
  await settle(anna, [43, 41], [43, 42]);
  await settle(ben, [42, 42]);
  await city.atomic(async (call) => {
    await call.all`update plots set item = 'big_part' where (x, y) = (43, 41)`;
    await call.all`update plots set item = 'mall' where (x, y) = (43, 42)`;
    await call.all`update plots set item = 'lemonade' where (x, y) = (42, 42)`;
  });
  await anna.empire_sell_building(at(43, 42));
  expect(await standing(42, 41, 2)).toEqual([null, 'lemonade', null]);
});
