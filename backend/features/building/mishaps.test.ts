import { beforeEach, expect, test } from 'vitest';
import { CITY_ACCOUNT } from '../../../records/city.ts';
import type { Damage } from '../../../records/damage.ts';
import { DAY } from '../../../records/time.ts';
import { standstill } from '../../city/standstills.ts';
import type { Call, Player } from '../../define.ts';
import { type Caller, testCity } from '../../testing/city.ts';
import { clearLand, give, wrongBalances } from '../../testing/land.ts';
import { newNoticesOf } from '../../testing/notices.ts';
import { visitDebtors } from '../land/bailiff.ts';
import { breakIn, damage, mishaps, type Site } from './mishaps.ts';
import { ruins } from './ruins.ts';

const city = testCity();
let anna: Caller;
let ben: Caller;

beforeEach(async () => {
  await clearLand(city);
  [anna, ben] = await city.players('@Anna', '@Ben');
});

function stand(player: { id: string }, x: number, y: number, item: string) {
  return city.atomic((call) =>
    call.insert('plots', [{ x, y, owner: player.id, land: 9_000, paid: 2_000, item, rent_from: call.now }]),
  );
}

/** Runs a mishap on the building of a plot. */
function strike(x: number, y: number, mishap: (call: Call, owner: Player, building: Site) => Promise<void>) {
  return city.atomic(async (call) => {
    const building = await call.one<Site>`select * from plots where x = ${x} and y = ${y}`;
    const owner = await call.one<Player>`select players.* from players join plots on owner = id
      where x = ${x} and y = ${y}`;
    if (building && owner) await mishap(call, owner, building);
  });
}

function burn(x: number, y: number, cause: Damage) {
  return strike(x, y, (call, owner, building) => damage(call, owner, building, cause));
}

function plotsOf(owner: string) {
  return city.atomic(
    (call) => call.all<{ x: number; item: string | null; damage_kind: string | null }>`
      select x, item, damage_kind from plots where owner = ${owner} order by x, y`,
  );
}

const news = () => city.atomic((call) => call.one`select kind, x, y from news order by id desc limit 1`);

test('a burned shop earns no rent until it is repaired or cleared away', async () => {
  await stand(anna, 44, 48, 'coffee');
  await stand(ben, 42, 48, 'techcampus');
  city.wait(24);
  const { pending } = await anna.empire_me();
  await anna.empire_list_sale2({ p_x: 44, p_y: 48, p_price: 19_000 });
  await burn(44, 48, 'fire');
  await burn(42, 48, 'leak');
  expect(await news()).toEqual({ kind: 'damage', x: 42, y: 48 });
  expect(await newNoticesOf(city, ben)).toEqual(['🧯 Your Tech Campus is damaged · repair it within 5 days']);
  expect(await newNoticesOf(city, anna)).toEqual([
    '🧯 Your Coffee Bar is damaged · repair it within 5 days · it is no longer for sale',
  ]);
  expect(await anna.empire_me()).toMatchObject({ balance: 10_000 + pending, pending: 0, rent: 0 });
  expect((await anna.empire_me()).perks?.listings).toEqual([]);
  await expect(anna.empire_list_sale2({ p_x: 44, p_y: 48, p_price: 19_000 })).rejects.toThrow('damaged');
  await expect(ben.empire_repair({ p_x: 44, p_y: 48 })).rejects.toThrow('not_yours');
  expect(await anna.empire_repair({ p_x: 44, p_y: 48 })).toEqual({ cost: 1_000 });
  await expect(anna.empire_repair({ p_x: 44, p_y: 48 })).rejects.toThrow('not_damaged');

  city.wait(5 * 24 - 1);
  await city.atomic((call) => ruins.run(call));
  expect(await plotsOf(ben.id)).toEqual([{ x: 42, item: 'techcampus', damage_kind: 'leak' }]);
  city.wait(1);
  await city.atomic((call) => ruins.run(call));
  expect(await plotsOf(ben.id)).toEqual([{ x: 42, item: null, damage_kind: null }]);
  expect(await newNoticesOf(city, ben)).toEqual([
    '🧯 Your Tech Campus was cleared away · nobody had repaired it for 5 days',
  ]);
  expect(await newNoticesOf(city, anna)).toEqual([]);
  expect(await plotsOf(anna.id)).toEqual([{ x: 44, item: 'coffee', damage_kind: null }]);
  expect(await wrongBalances(city)).toEqual([]);
});

test('selling a damaged building ends the request to repair it', async () => {
  await stand(anna, 44, 48, 'coffee');
  await burn(44, 48, 'fire');
  await anna.empire_sell_building({ p_x: 44, p_y: 48 });
  expect(await newNoticesOf(city, anna)).toEqual([]);
});

test('a week of downtime costs no player a building', async () => {
  await stand(anna, 44, 48, 'coffee');
  await stand(ben, 42, 48, 'coffee');
  await burn(44, 48, 'fire');
  await give(city, ben, -12_000);
  const work = async () => {
    await city.atomic((call) => ruins.run(call));
    await visitDebtors(city);
  };
  const left = async () => [...(await plotsOf(anna.id)), ...(await plotsOf(ben.id))].map(({ item }) => item);
  city.wait(24);
  await city.atomic((call) => call.all`insert into jobs values ('the last one', ${call.now})`);
  city.wait(7 * 24);
  await city.atomic((call) => standstill.run(call));
  await work();
  expect(await left()).toEqual(['coffee', 'coffee']);
  const now = await city.atomic(async (call) => call.now.getTime());
  const { debt_since } = await ben.empire_me();
  expect(Math.round((now - Date.parse(debt_since ?? '')) / DAY), 'days in debt').toBe(1);
  city.wait(2 * 24);
  await work();
  expect(await left()).toEqual(['coffee', null]);
  city.wait(2 * 24);
  await work();
  expect(await left()).toEqual([null, null]);
});

test('burglars take uncollected rent, unless the police are near', async () => {
  await stand(anna, 40, 48, 'coffee');
  await stand(anna, 46, 48, 'coffee');
  await stand(ben, 40, 50, 'police');
  city.wait(24);
  const { pending } = await anna.empire_me();
  await strike(40, 48, breakIn);
  expect([await news(), (await anna.empire_me()).pending]).toEqual([
    { kind: 'police', x: 40, y: 48 },
    pending,
  ]);
  expect(await newNoticesOf(city, anna)).toEqual([]);
  await strike(46, 48, breakIn);
  const left = (await anna.empire_me()).pending;
  expect(left).toBeLessThan(pending);
  const [notice = ''] = await newNoticesOf(city, anna);
  const stolen = Number(
    /Burglars took ([\d,]+) ¢ of rent from your Coffee Bar/.exec(notice)?.[1]?.replace(',', ''),
  );
  expect(Math.abs(pending - left - stolen)).toBeLessThanOrEqual(1);
  expect(await news()).toEqual({ kind: 'burglary', x: 46, y: 48 });
  // No rent is left to take.
  await strike(46, 48, breakIn);
  expect(await newNoticesOf(city, anna)).toEqual([]);
});

test('damage hits AI players and active players after a week, but the Mayor can prevent fires', async () => {
  const [away] = await city.players('@Away');
  const neighbour = await city.atomic(async (call) => {
    await call.all`delete from plots`;
    await call.all`insert into ordinances (code, at) values ('safety', ${call.now})`;
    await call.all`update players set created_at = ${call.now}::timestamptz - interval '8 days' where id <> ${ben.id}`;
    await call.all`update sessions set used_at = ${call.now}::timestamptz - interval '2 days'
      where account = (select account from players where id = ${away.id})`;
    return call.one<{
      id: string;
    }>`select id from players where is_neighbour and handle <> ${CITY_ACCOUNT} limit 1`;
  });
  if (!neighbour) throw new Error('nobody lives here');
  for (const [column, { id: owner }] of [anna, ben, away, neighbour].entries())
    await city.atomic((call) =>
      call.insert(
        'plots',
        Array.from({ length: 60 }, (_, y) => ({ x: 10 * column, y, owner, land: 1, paid: 1, item: 'house' })),
      ),
    );
  const hits = async ({ id }: { id: string }) =>
    (await plotsOf(id)).filter(({ damage_kind }) => damage_kind).length;
  while ((await hits(anna)) < 4 || !(await hits(neighbour))) {
    await city.atomic((call) => mishaps.run(call));
    // The dice depend on the time.
    city.wait(1 / 1000);
  }
  expect([await hits(ben), await hits(away)]).toEqual([0, 0]);
  expect((await plotsOf(anna.id)).filter(({ damage_kind }) => damage_kind === 'fire')).toEqual([]);
  city.wait(12);
  await city.atomic((call) => ruins.run(call));
  expect(await hits(neighbour)).toBe(0);
  expect(await hits(anna)).toBeGreaterThan(3);
  expect(await wrongBalances(city)).toEqual([]);
});
