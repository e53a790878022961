import { beforeEach, expect, test } from 'vitest';
import type { HouseDesign } from '../../../records/houses/house-design.ts';
import { townHouseOn } from '../../../records/houses/town-houses.ts';
import { type Caller, testCity } from '../../testing/city.ts';
import { clearLand, give, openBuildings, wrongBalances } from '../../testing/land.ts';

const city = testCity();
let anna: Caller;
let ben: Caller;

/** Two squares next to each other in The Suburbs, and one in another district. */
const [first, second, elsewhere] = [
  { p_x: 48, p_y: 8 },
  { p_x: 50, p_y: 8 },
  { p_x: 41, p_y: 48 },
];
const corners = ({ p_x, p_y }: typeof first) =>
  [0, 1, 2, 3].map((index) => ({ x: p_x + (index % 2), y: p_y + Math.floor(index / 2) }));

/** 4 walls at 120 coins, 4 floors at 40, a door at 250 and a bed at 650 make 1,540. The base price is 5,000. */
const house: HouseDesign = {
  w: [
    [1, 1, 'h'],
    [1, 2, 'h'],
    [1, 1, 'v'],
    [2, 1, 'v'],
  ],
  o: [[1, 2, 'h', 'door']],
  f: [1, 2, 3, 4].map((x) => [x, 1, 'f_wood']),
  g: [[1, 1, 'bed', 0]],
};

beforeEach(async () => {
  await clearLand(city);
  [anna, ben] = await city.players('@Anna', '@Ben');
  await city.atomic(async (call) => {
    await call.all`delete from plots where x between 48 and 54 and y between 8 and 14`;
    const land = { owner: anna.id, land: 9_000, paid: 2_000 };
    await call.insert(
      'plots',
      [first, second, elsewhere].flatMap((corner) => corners(corner).map((point) => ({ ...point, ...land }))),
    );
    await call.insert('plots', [{ ...land, x: 40, y: 48, item: 'coffee', rent_from: call.now }]);
  });
  await give(city, anna, 100_000);
});

async function build(design: unknown, player = anna, corner = first) {
  const answer = await player.empire_build_house3d({ ...corner, p_design: design as never });
  await openBuildings(city);
  return answer;
}

async function figures(player: Caller) {
  const { balance, value, comfort } = await player.empire_me();
  return { balance, value, comfort };
}

const standing = () =>
  city.atomic(
    (call) => call.all<{ x: number; y: number; item: string; design: null }>`select x, y, item, design
      from page.empire_map where handle = '@Anna' and item in ('house3d', 'big_part') order by x, y`,
  );

test('a house stands on four plots, counts for its price, and moves and is sold like any large building', async () => {
  const empty = await figures(anna);
  expect(await build(house)).toEqual({ cost: 6_540, comfort: 131 });
  const built = await figures(anna);
  expect(built).toMatchObject({ balance: empty.balance - 6_540, comfort: 131 });
  expect(built.value).toBe(empty.value + 6_540 + 4 * 7_000);

  await anna.empire_move({ ...first, p_tx: 51, p_ty: 9 });
  const plots = await standing();
  expect(plots.map(({ x, y, item }) => [x, y, item])).toEqual([
    [50, 8, 'big_part'],
    [50, 9, 'big_part'],
    [51, 8, 'big_part'],
    [51, 9, 'house3d'],
  ]);
  expect(townHouseOn(plots[3] as never)).toMatchObject(house);
  expect(await figures(anna)).toEqual(built);
  await expect(anna.empire_move({ ...second, p_tx: 41, p_ty: 48 })).rejects.toThrow('house_zone');

  expect(await anna.empire_sell_building(second)).toEqual({ back: 3_924 });
  expect(await standing()).toEqual([]);
  expect(await wrongBalances(city)).toEqual([]);
});

test("a house built on another device isn't replaced before its owner has seen it", async () => {
  const plan = (p_seen: unknown) =>
    anna.empire_build_house3d({ ...first, p_design: house as never, p_seen: p_seen as never });
  await plan({});
  await openBuildings(city);
  await expect(plan({})).rejects.toThrow('house_changed');
  const [plot] = await standing();
  expect(await plan(plot?.design ?? house)).toMatchObject({ cost: 1_000 });
});

test('rebuilding costs the difference plus a fee', async () => {
  await build(house);
  expect((await build({ ...house, g: [] })).cost).toBe(1_000);
  // Any plot of the house will do.
  expect((await build(house, anna, { p_x: 49, p_y: 9 })).cost).toBe(1_650);
  await city.atomic((call) => call.all`update plots set damaged_at = ${call.now} where item = 'house3d'`);
  await expect(build(house)).rejects.toThrow('damaged');
});

test.each([
  ['bad_design', { ...house, g: [[1, 1, 'castle']] }, first],
  ['too_small_house', { ...house, f: house.f?.slice(1), l2: house }, first],
  ['level_locked', { ...house, g: [[1, 1, 'piano']] }, first],
  ['house_zone', house, elsewhere],
  ['need_parcel', house, { p_x: 51, p_y: 8 }],
  ['tile_built', house, { p_x: 40, p_y: 48 }],
])('refuses with %s', async (code, design, corner) => {
  const before = await figures(anna);
  await expect(build(design, anna, corner)).rejects.toThrow(code);
  await expect(build(design, ben, corner)).rejects.toThrow('not_yours');
  expect(await figures(anna)).toEqual(before);
});
