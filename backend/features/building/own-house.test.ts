import { beforeEach, expect, test } from 'vitest';
import type { Json } from '../../define.ts';
import { type Caller, testCity } from '../../testing/city.ts';
import { clearLand, enrich, give, openBuildings, wrongBalances } from '../../testing/land.ts';

const city = testCity();
let anna: Caller;
let ben: Caller;

const plot = { p_x: 40, p_y: 48 };
/** Twelve rooms, four pools and sixteen gardens. */
const cells = `${'.'.repeat(18)}rrrr....rrrr....rrrr....pppp..${'g'.repeat(16)}`;
const house = { g: cells, f: 1, w: '#f2ede4', r: '#3b4252' };

beforeEach(async () => {
  await clearLand(city);
  [anna, ben] = await city.players('@Anna', '@Ben');
  await city.atomic(async (call) => {
    const land = { land: 9_000, paid: 2_000 };
    await call.insert('plots', [
      { x: 40, y: 48, owner: anna.id, ...land },
      { x: 41, y: 48, owner: anna.id, ...land },
      { x: 42, y: 48, owner: anna.id, ...land, item: 'coffee', rent_from: call.now },
    ]);
  });
  await give(city, anna, 50_000);
});

async function build(p_design: Json, player = anna) {
  const answer = await player.empire_build_custom({ ...plot, p_design });
  await openBuildings(city);
  return answer;
}

async function figures(player: Caller) {
  const { balance, value, comfort } = await player.empire_me();
  return { balance, value, comfort };
}

function designer() {
  return city.atomic(
    (call) => call.one`select handle, designer from page.empire_map where x = 40 and y = 48`,
  );
}

test('a designed house always counts with its own price and comfort', async () => {
  const empty = await figures(anna);
  expect(await build({ ...house, left: 'over' })).toEqual({ comfort: 144 });
  const built = await figures(anna);
  expect(built).toEqual({
    balance: empty.balance - 11_800,
    value: empty.value + 11_800 + 7_000,
    comfort: 144,
  });

  await anna.empire_move({ ...plot, p_tx: 41, p_ty: 48 });
  const houses = await city.atomic(
    (call) =>
      call.all`select x, design, custom_cost, designer from page.empire_map where item = 'custom' and x < 64`,
  );
  expect(houses).toEqual([{ x: 41, design: house, custom_cost: 11_800, designer: '@Anna' }]);
  expect(await figures(anna)).toEqual(built);

  expect(await anna.empire_sell_building({ p_x: 41, p_y: 48 })).toEqual({ back: 7_080 });
  expect(await wrongBalances(city)).toEqual([]);
});

test.each([
  ['cheaper', { ...house, g: cells.replaceAll('p', '.') }, 1_000],
  ['dearer', { ...house, g: cells.replace('....', 'rrr.') }, 2_200],
])('a redesign costs the difference in price, and the builders: %s', async (_, design, price) => {
  await build(house);
  const { balance } = await figures(anna);
  const unseen = anna.empire_build_custom({ ...plot, p_design: design, p_seen: {} });
  await expect(unseen).rejects.toThrow('house_changed');
  await build(design);
  expect((await figures(anna)).balance).toBe(balance - price);
});

test.each([
  ['bad_design', { ...house, g: cells.slice(1) }],
  ['bad_design', { ...house, g: cells.replace('p', 'x') }],
  ['bad_design', { ...house, f: 4 }],
  ['bad_design', { ...house, f: 1.5 }],
  ['bad_design', { ...house, w: 'red' }],
  ['bad_design', { ...house, r: ['#3b4252'] }],
  ['too_small_house', { ...house, g: 'rrr'.padEnd(64, '.') }],
  ['no_coins', { ...house, g: 'r'.repeat(64), f: 3 }],
])('no house is built when %s', async (refusal, design) => {
  const before = await figures(anna);
  await expect(build(design)).rejects.toThrow(refusal);
  expect(await figures(anna)).toEqual(before);
});

test('only owners can redesign a house, which never replaces other buildings', async () => {
  await expect(build(house, ben)).rejects.toThrow('not_yours');
  await expect(anna.empire_build_custom({ p_x: 42, p_y: 48, p_design: house })).rejects.toThrow('tile_built');
  await build(house);
  await expect(build(house, ben)).rejects.toThrow('not_yours');
  await city.atomic((call) => call.all`update plots set damaged_at = ${call.now} where x = 40 and y = 48`);
  await expect(build(house)).rejects.toThrow('damaged');
});

test('a house is sold with its price and its comfort', async () => {
  await city.atomic((call) => call.all`update players set earned = 100000 where account is not null`);
  await enrich(city, ben, 100_000);
  await give(city, ben, 100_000);
  await build(house);
  const before = await figures(ben);
  await anna.empire_list_sale2({ ...plot, p_price: 15_000, p_korl: null });
  await expect(build(house)).rejects.toThrow('listed');
  const [listing] = (await anna.empire_me()).perks?.listings ?? [];
  await ben.empire_buy_listing({ p_id: listing?.id ?? 0 });
  const after = await figures(ben);
  expect(after.balance).toBe(before.balance - 15_000);
  expect(after.value).toBe(before.value + 9_000 + 11_800);
  expect(after.comfort).toBe(144);
  expect(await designer()).toEqual({ handle: '@Ben', designer: '@Anna' });
  expect(await build({ ...house, f: 2 }, ben)).toEqual({ comfort: 288 });
  expect(await designer()).toEqual({ handle: '@Ben', designer: '@Ben' });
  expect(await wrongBalances(city)).toEqual([]);
});
