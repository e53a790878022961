import { beforeEach, expect, test } from 'vitest';
import { DAY, HOUR } from '../../../records/time.ts';
import type { Player } from '../../define.ts';
import { type Caller, testCity } from '../../testing/city.ts';
import { clearLand, enrich, give, openBuildings, wrongBalances } from '../../testing/land.ts';
import { newNoticesOf } from '../../testing/notices.ts';
import { damage, mishaps, type Site } from './mishaps.ts';
import { ruins } from './ruins.ts';

const city = testCity();
const bar = { p_x: 40, p_y: 48 };
const other = { p_x: 44, p_y: 48 };
let anna: Caller;
let ben: Caller;

beforeEach(async () => {
  await clearLand(city);
  [anna, ben] = await city.players('@Anna', '@Ben');
  await settle(anna, 40, 'coffee');
  await settle(anna, 42, null);
  await settle(anna, 44, 'coffee');
  await city.atomic(
    (call) => call.all`update players set earned = 100000, created_at = created_at - interval '30 days'
      where account is not null`,
  );
});

function settle({ id: owner }: Caller, x: number, item: string | null) {
  return city.atomic((call) =>
    call.insert('plots', [{ x, y: 48, owner, land: 9_000, paid: 2_000, item, rent_from: item && call.now }]),
  );
}

function storm() {
  return city.atomic(async (call) => {
    for (const site of await call.all<Site>`select * from plots where x between 40 and 46 and y = 48
        and item is not null and damaged_at is null order by x`) {
      const owner = await call.one<Player>`select * from players where id = ${site.owner}`;
      if (owner) await damage(call, owner, site, 'storm');
    }
  });
}

async function daysLeft(player: Caller, at: typeof bar) {
  const { until } = await player.empire_insurance_of(at);
  return until && Math.round((Date.parse(until) - Date.now()) / DAY);
}

test('after a storm, the insurance pays the repair of the insured shop alone, however late', async () => {
  const { until, price } = await anna.empire_insurance_of(bar);
  expect([until, price]).toEqual([null, expect.any(Number)]);
  // The price may have changed since she read it, such as when a police station nearby was removed.
  const read = { ...bar, p_weeks: 1, p_price: price - 1 };
  await expect(anna.empire_insure(read)).rejects.toThrow('price_changed');
  await anna.empire_insure({ ...read, p_price: price });
  expect((await anna.empire_me()).balance).toBe(10_000 - price);
  expect(await daysLeft(anna, bar)).toBe(7);
  city.wait(6 * 24);
  await storm();
  const news = await city.atomic((call) => call.all`select kind, x from news order by id desc limit 2`);
  expect(news).toEqual([
    { kind: 'damage', x: 44 },
    { kind: 'insured', x: 40 },
  ]);
  expect((await anna.empire_me()).covered).toEqual([{ x: 40, y: 48 }]);
  await expect(anna.empire_insure({ ...other, p_weeks: 1 })).rejects.toThrow('repair_first');
  city.wait(2 * 24);
  expect(await anna.empire_repair(bar)).toEqual({ cost: 0 });
  expect(await anna.empire_repair(other)).toEqual({ cost: 500 });
  await storm();
  expect(await anna.empire_repair(bar)).toEqual({ cost: 500 });
  expect(await wrongBalances(city)).toEqual([]);
});

test('insurance goes along with a building, stays when it is sold, and ends with it', async () => {
  await anna.empire_insure({ ...bar, p_weeks: 4 });
  await anna.empire_insure({ ...bar, p_weeks: 1 });
  await anna.empire_move({ ...bar, p_tx: 42, p_ty: 48 });
  const at = { p_x: 42, p_y: 48 };
  expect([await daysLeft(anna, bar).catch(() => 'gone'), await daysLeft(anna, at)]).toEqual(['gone', 35]);

  for (const player of [anna, ben]) await enrich(city, player, 60_000);
  await give(city, ben, 50_000);
  await anna.empire_list_sale2({ ...at, p_price: 19_000 });
  const [listing] = (await anna.empire_me()).perks?.listings ?? [];
  await ben.empire_buy_listing({ p_id: listing?.id ?? 0 });
  expect(await daysLeft(ben, at)).toBe(35);
  await expect(anna.empire_insurance_of(at)).rejects.toThrow('not_yours');

  await anna.empire_insure({ ...other, p_weeks: 4 });
  await anna.empire_sell_building(other);
  await anna.empire_build({ ...other, p_item: 'coffee' });
  await openBuildings(city);
  expect(await daysLeft(anna, other)).toBeNull();
});

test('insured buildings are repaired, not cleared, while their owner is away', async () => {
  await anna.empire_insure({ ...bar, p_weeks: 1 });
  await storm();
  city.wait(5 * 24);
  await city.atomic((call) => ruins.run(call));
  const left = await city.atomic(
    (call) => call.all`select x, damaged_at from plots where owner = ${anna.id} and item is not null`,
  );
  expect(left).toEqual([{ x: 40, damaged_at: null }]);
  expect(await newNoticesOf(city, anna)).toContain(
    '🧯 Your Coffee Bar has been repaired · the insurance pays',
  );
});

test("insurance days in a newcomer's first week are free", async () => {
  const [cem] = await city.players('@Cem');
  await settle(cem, 46, 'coffee');
  await cem.empire_insure({ p_x: 46, p_y: 48, p_weeks: 1 });
  expect(await daysLeft(cem, { p_x: 46, p_y: 48 })).toBe(14);
});

test('insurance is extended while the owner is away', async () => {
  const until = async () => Date.parse((await anna.empire_insurance_of(bar)).until ?? '');
  await anna.empire_insure({ ...bar, p_weeks: 1 });
  const paid = await until();
  const added = [];
  for (const hours of [20, 5, 1]) {
    city.wait(hours);
    await city.atomic((call) => mishaps.run(call));
    added.push(((await until()) - paid) / HOUR);
  }
  expect(added).toEqual([0, 1, 2]);
});

test('insurance runs out after an AI player buys the shop', async () => {
  await anna.empire_insure({ ...bar, p_weeks: 4 });
  city.wait(8 * 24);
  const ends = () => city.atomic((call) => call.all`select until from insurances`);
  const before = await ends();
  await city.atomic(async (call) => {
    await call.all`update plots set owner = (select id from players where is_neighbour limit 1) where x = 40 and y = 48`;
    await mishaps.run(call);
  });
  expect(await ends()).toEqual(before);
});

test('insurance of a small house lasts less long for a larger one', async () => {
  const home = { p_x: 42, p_y: 48 };
  const paint = (rooms: number, f: number) => {
    const g = 'r'.repeat(rooms).padEnd(64, '.');
    return anna.empire_build_custom({ ...home, p_design: { f, w: '#f2ede4', r: '#3b4252', g } });
  };
  await give(city, anna, 200_000);
  await paint(4, 1);
  await openBuildings(city);
  await anna.empire_insure({ ...home, p_weeks: 4 });
  await paint(64, 3);
  expect(await daysLeft(anna, home)).toBe(Math.round((28 * 6_600) / 81_800));
  await paint(4, 1);
  expect(await daysLeft(anna, home), 'nobody gets the price back by building small again').toBe(2);
});
