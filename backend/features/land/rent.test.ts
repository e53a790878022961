import { beforeEach, expect, test } from 'vitest';
import { playerOf } from '../../city/coins/debts.ts';
import { countedTills } from '../../city/coins/tills.ts';
import { sign } from '../../city/hall/ordinance.ts';
import { propertyOf, transferProperty } from '../../city/markets/property.ts';
import type { BuiltPlot, Plot } from '../../city/plots/buildings.ts';
import { leaveLand, takeDown } from '../../city/plots/take-down.ts';
import { settleDeeds } from '../../city/wallet/deeds.ts';
import { firstStandingShops, firstWorths, newWorths } from '../../city/worths.ts';
import type { Call, Player, ServerContext } from '../../define.ts';
import { type Caller, testCity } from '../../testing/city.ts';
import { found, type Trader, traders } from '../../testing/clans.ts';
import { clearLand, enrich, give, giveShops, openBuildings, wrongBalances } from '../../testing/land.ts';
import { damage } from '../building/mishaps.ts';

const city = testCity();
let anna: Caller;

beforeEach(async () => {
  await clearLand(city);
  [anna] = await city.players('@Anna');
});

function stand(player: Caller, x: number, y: number, item: string) {
  return city.atomic((call) =>
    call.insert('plots', [{ x, y, owner: player.id, land: 9_000, paid: 2_000, item, rent_from: call.now }]),
  );
}

test('rent accumulates for three days, and restarts when collected', async () => {
  await stand(anna, 43, 51, 'lemonade');
  const rate = await anna.empire_rate({ px: 43, py: 51 });
  await expect(anna.empire_collect()).rejects.toThrow('nothing_to_collect');
  city.wait(24);
  expect((await anna.empire_me()).pending).toBe(rate);
  city.wait(6 * 24);
  const { amount } = await anna.empire_collect();
  // The rent grew before the first week with double rent ended, and before Anna got hungry.
  expect(amount).toBe(3 * rate);
  expect(await anna.empire_rate({ px: 43, py: 51 })).toBe(Math.round(0.75 * 0.9 * rate));
  expect(await anna.empire_me()).toMatchObject({ pending: 0, earned: amount, balance: 10_000 + amount });
  expect(await wrongBalances(city)).toEqual([]);
});

test.each<[string, () => Promise<unknown>]>([
  ['a car', () => anna.empire_buy_car({ p_model: 'pickup' })],
  ['a shop', () => anna.empire_build({ p_x: 40, p_y: 48, p_item: 'lemonade' })],
])("%s that ends the starter boost doesn't affect existing shops", async (_, grow) => {
  await stand(anna, 43, 51, 'lemonade');
  await city.atomic((call) => call.insert('plots', [{ x: 40, y: 48, owner: anna.id, land: 9_000, paid: 0 }]));
  city.wait(8 * 24);
  await give(city, anna, 100_000);
  await anna.empire_collect();
  await enrich(city, anna, 60_000);
  const rate = await anna.empire_rate({ px: 43, py: 51 });
  city.wait(24);
  await grow();
  expect((await anna.empire_me()).pending).toBe(rate);
  expect(await anna.empire_rate({ px: 43, py: 51 })).toBe(rate);
});

test("the player's record shows the rent of a shop that ends the starter boost", async () => {
  await city.atomic((call) => call.insert('plots', [{ x: 40, y: 48, owner: anna.id, land: 9_000, paid: 0 }]));
  city.wait(8 * 24);
  await give(city, anna, 100_000);
  await enrich(city, anna, 72_000);
  const { grown, unsettled } = await anna.empire_me();
  expect(unsettled).toEqual([{ x: 40, y: 48, coins: 9_000 }]);
  const [{ by, times } = { by: 0, times: 0 }] = grown;
  expect(by).toBe(3_000);
  await anna.empire_build({ p_x: 40, p_y: 48, p_item: 'lemonade' });
  await openBuildings(city);
  const rate = await anna.empire_rate({ px: 40, py: 48 });
  // Residents nearby add a little.
  expect(rate / (500 * times)).toBeCloseTo(1, 1);
  expect((await anna.empire_me()).times).toBe(times);
});

/** Gives Anna the deed of a mansion in the Diamond District. */
const getMansion = () =>
  city.atomic(async (call) => {
    const address = `0x${'a'.repeat(40)}`;
    await call.insert('wallets', [{ player: anna.id, address, dollars: 0, is_korl: false }]);
    await call.insert('tokens', [{ contract: 'deeds', token: 1001, holder: address, block: 1 }]);
    await settleDeeds(call, [1001]);
  });

async function placeRocket() {
  const rocket = { id: 99, code: 'lt_rocket', serial: 1, owner: anna.id };
  await city.atomic((call) => call.insert('editions', [rocket]));
  await anna.empire_ed_place({ p_id: rocket.id, p_x: 40, p_y: 48 });
}

test.each<[string, () => Promise<unknown>]>([
  ['a mansion with a deed', getMansion],
  ['a limited building', placeRocket],
  ['a move to dearer land', () => anna.empire_move({ p_x: 43, p_y: 51, p_tx: 40, p_ty: 48 })],
])("%s that ends the starter boost without coins doesn't affect existing shops", async (_, grow) => {
  await stand(anna, 43, 51, 'lemonade');
  await stand(anna, 45, 51, 'lemonade');
  const land = { x: 40, y: 48, owner: anna.id, land: 30_000, paid: 0 };
  await city.atomic((call) => call.insert('plots', [land]));
  city.wait(8 * 24);
  await enrich(city, anna, 45_000);
  await anna.empire_collect();
  const boost = async () => (await anna.empire_earn()).boost.mult;
  expect(await boost()).toBe(1.5);
  await city.atomic((call) => newWorths.run(call));
  const rate = (await anna.empire_rate({ px: 45, py: 51 })) ?? 0;
  await grow();
  expect(await boost()).toBe(1);
  expect(await anna.empire_rate({ px: 45, py: 51 })).toBeGreaterThanOrEqual(rate);
});

test('shops in older cities keep the boost, even if their owner has moved no coins since', async () => {
  await stand(anna, 45, 51, 'lemonade');
  await enrich(city, anna, 60_000);
  city.wait(8 * 24);
  for (const job of [newWorths, firstWorths, firstStandingShops]) await city.atomic((call) => job.run(call));
  expect((await anna.empire_earn()).boost.mult).toBe(1.5);
  const rate = (await anna.empire_rate({ px: 45, py: 51 })) ?? 0;
  await getMansion();
  expect((await anna.empire_earn()).boost.mult).toBe(1);
  expect(await anna.empire_rate({ px: 45, py: 51 })).toBeGreaterThanOrEqual(rate);
});

test("swapping plots doesn't renew the starter boost", async () => {
  const [ben] = await city.players('@Ben');
  for (const [player, x] of [
    [anna, 43],
    [ben, 45],
  ] as const) {
    await stand(player, x, 51, 'lemonade');
    await stand(player, x, 48, 'house');
    await enrich(city, player, 50_000);
  }
  await city.atomic((call) => call.all`update players set earned = 1000000 where account is not null`);
  city.wait(8 * 24);
  const rates = () => Promise.all([43, 45].map((px) => anna.empire_rate({ px, py: 51 })));
  const before = await rates();
  await anna.empire_trade_offer({
    ...{ p_to: '@Ben', p_give_plots: [[43, 48]], p_get_plots: [[45, 48]] },
    ...{ p_give_coins: 0, p_get_coins: 0, p_note: '' },
  });
  const [trade] = await ben.empire_trade_list();
  await ben.empire_trade_answer({ p_id: trade?.id ?? 0, p_accept: true });
  expect(await rates()).toEqual(before);
});

test("a moved shop keeps the starter boost, but later shops don't get it", async () => {
  await city.atomic((call) => call.all`delete from plots`);
  const land = { x: 44, y: 48, owner: anna.id, land: 9_000, paid: 0 };
  await city.atomic((call) => call.insert('plots', [land]));
  await stand(anna, 40, 48, 'lemonade');
  city.wait(8 * 24);
  await give(city, anna, 100_000);
  await enrich(city, anna, 60_000);
  await anna.empire_buy_car({ p_model: 'pickup' });
  await anna.empire_move({ p_x: 40, p_y: 48, p_tx: 44, p_ty: 48 });
  await city.atomic((call) => call.all`delete from plots where x = 40`);
  await stand(anna, 40, 48, 'lemonade');
  const [early, late] = await Promise.all([44, 40].map((px) => anna.empire_rate({ px, py: 48 })));
  expect(early).toBe(1.5 * (late ?? 0));
});

test('only the first shop has rent to collect at once', async () => {
  const build = async (x: number) => {
    await city.atomic((call) =>
      call.insert('plots', [{ x, y: 48, owner: anna.id, land: 9_000, paid: 2_000 }]),
    );
    await anna.empire_build({ p_x: x, p_y: 48, p_item: 'lemonade' });
    return (await anna.empire_me()).pending;
  };
  expect(await build(40)).toBeGreaterThan(50);
  await anna.empire_collect();
  expect(await build(41)).toBe(0);
});

test("surrounding buildings raise or lower a business's rent", async () => {
  const rate = () => anna.empire_rate({ px: 43, py: 51 });
  const [ben] = await city.players('@Ben');
  await stand(anna, 43, 51, 'lemonade');
  await city.atomic((call) => call.all`delete from plots where owner <> ${anna.id}`);
  const alone = await rate();
  expect(alone).toBe(1000);
  const steps: [item: string, x: number, y: number, share: number][] = [
    ['police', 46, 54, 0.05],
    ['police', 40, 48, 0.05],
    ['house', 45, 53, 0.07],
    ['house', 46, 51, 0.07],
    ['fountain', 44, 52, 0.135],
    ['factory', 42, 49, 0.055],
    ['park', 42, 52, 0.135],
  ];
  for (const [item, x, y, share] of steps) {
    await stand(ben, x, y, item);
    expect(await rate(), item).toBe(Math.round(alone * (1 + share)));
  }
  await city.atomic((call) => call.all`update plots set damaged_at = ${call.now} where item = 'police'`);
  expect(await rate()).toBe(Math.round(alone * 1.085));
  expect(await anna.empire_rate({ px: 45, py: 53 })).toBe(0);
});

test('a large business has neighbours on every side', async () => {
  await city.atomic((call) => call.all`delete from plots`);
  await stand(anna, 43, 51, 'techcampus');
  const alone = await anna.empire_rate({ px: 43, py: 51 });
  for (const [x, y] of [
    [40, 48],
    [44, 52],
  ] as const)
    await stand(anna, x, y, 'fountain');
  await stand(anna, 39, 50, 'fountain');
  expect(await anna.empire_rate({ px: 43, py: 51 })).toBe(Math.round(alone * 1.13));
});

test('homes, clan and level raise all rents of their owner', async () => {
  await stand(anna, 43, 51, 'lemonade');
  await city.atomic(async (call) => {
    await call.all`delete from plots where owner <> ${anna.id}`;
    const clan = await call.one<{ id: number }>`insert into clans (name, tag, logo, hq_level)
      values ('Oak', 'OAK', '{}', 2) returning id`;
    await call.all`update players set clan = ${clan?.id} where id = ${anna.id}`;
  });
  await stand(anna, 46, 41, 'palace');
  expect(await anna.empire_me()).toMatchObject({ level: 12, comfort: 2_400 });
  expect(await anna.empire_rate({ px: 43, py: 51 })).toBe(Math.round(1000 * 1.28));
});

test("players in debt can't collect or earn rent, but moving a shop pays out earlier rent", async () => {
  await stand(anna, 43, 51, 'lemonade');
  city.wait(24);
  const { pending } = await anna.empire_me();
  await give(city, anna, -10_001);
  await expect(anna.empire_collect()).rejects.toThrow('in_debt');
  expect(await anna.empire_rate({ px: 43, py: 51 })).toBe(0);
  expect(await anna.empire_me()).toMatchObject({ balance: -1, pending, debt_since: expect.any(String) });
  await city.atomic((call) =>
    call.insert('plots', [
      { x: 43, y: 50, owner: anna.id, land: 1, paid: 1, item: 'road' },
      { x: 44, y: 50, owner: anna.id, land: 1, paid: 1 },
    ]),
  );
  await anna.empire_move({ p_x: 43, p_y: 51, p_tx: 44, p_ty: 50 });
  expect((await anna.empire_me()).balance).toBe(pending - 1);
});

test('selling or moving a shop pays out its uncollected rent', async () => {
  await stand(anna, 40, 48, 'lemonade');
  city.wait(24);
  const { pending, balance } = await anna.empire_me();
  await anna.empire_sell_building({ p_x: 40, p_y: 48 });
  expect((await anna.empire_me()).balance).toBe(balance + pending + 3_000);
});

test('levels rise with the net worth, and the next one is shown', async () => {
  expect(await anna.empire_level_info()).toEqual({ built: 0, level: 1, cur: 0, next: 15_000 });
  await enrich(city, anna, 30_000);
  await stand(anna, 40, 48, 'lemonade');
  expect(await anna.empire_level_info()).toEqual({ built: 44_000, level: 3, cur: 28_000, next: 45_000 });
});

const feelings = ['sleep', 'shower', 'play', 'meet'];

/** Changes that affect Anna's rent at once. */
test.each<[string, (ben: Trader) => Promise<() => Promise<unknown>>]>([
  [
    'a neighbour takes a school down',
    async (ben) => {
      await stand(ben, 44, 42, 'school');
      return () => ben.empire_sell_building({ p_x: 44, p_y: 42 });
    },
  ],
  [
    'they sell their home',
    async () => {
      await stand(anna, 40, 50, 'mansion');
      return () => anna.empire_sell_building({ p_x: 40, p_y: 50 });
    },
  ],
  [
    'they join a clan',
    async (ben) => {
      const p_clan = await found(ben, 'OAK');
      await city.atomic((call) => call.all`update clans set hq_level = 5 where id = ${p_clan}`);
      return () => anna.clan_join({ p_clan });
    },
  ],
  ['the Mayor helps all businesses', async () => () => city.atomic((call) => sign(call, 'tourism', null))],
  [
    'they feel better',
    async () => () =>
      city.atomic((call) =>
        call.insert(
          'needs',
          feelings.map((act) => ({ player: anna.id, act, level: 100, at: call.now })),
        ),
      ),
  ],
])("uncollected rent doesn't change when %s", async (_, prepare) => {
  const [ada, ben] = await traders(city, '@Ada', '@Ben');
  anna = ada;
  await enrich(city, anna, 2_000_000);
  await giveShops(city, [anna], 'skyscraper');
  const change = await prepare(ben);
  const { rent } = await anna.empire_me();
  for (const hours of [30, 30]) {
    city.wait(hours);
    await countedTills.runWithContext({ atomic: city.atomic } as ServerContext);
  }
  const { pending } = await anna.empire_me();
  await change();
  const changed = await anna.empire_me();
  expect(changed.rent).not.toBe(rent);
  expect(changed.pending).toBe(pending);
});

type Shop = Plot & BuiltPlot;
const shop = { p_x: 43, p_y: 42 };

function cityDoes(work: (call: Call, shop: Shop, ben: Player) => Promise<unknown>) {
  return (ben: Caller) =>
    city.atomic(async (call) => {
      const building = await call.one<Shop>`select * from plots where x = 43 and y = 42`;
      if (building) await work(call, building, await playerOf(call, ben.id));
    });
}

/** Whenever a shop is removed, changed or handed over, one of these functions is called. */
test.each<[string, (ben: Caller) => Promise<unknown>]>([
  ['is taken down', cityDoes(takeDown)],
  ['is sold to the city', () => anna.empire_sell_building(shop)],
  ['goes with its land', cityDoes((call, building) => leaveLand(call, [building]))],
  [
    'gets another owner',
    cityDoes((call, building, ben) => transferProperty(call, ben, propertyOf(building))),
  ],
  [
    'burns',
    cityDoes(async (call, building) => damage(call, await playerOf(call, anna.id), building, 'fire')),
  ],
  ['is raised', () => anna.empire_upgrade(shop)],
  ['is moved', () => anna.empire_move({ ...shop, p_tx: 40, p_ty: 40 })],
  ['could pay a charge', cityDoes((call) => call.charge(anna.id, 10_001, 'repair'))],
])("a shop's uncollected rent is paid once, to its owner, when it %s", async (_, change) => {
  const [ben] = await city.players('@Ben');
  await giveShops(city, [anna]);
  await city.atomic((call) => call.insert('plots', [{ x: 40, y: 40, owner: anna.id, land: 1, paid: 1 }]));
  for (const hours of [20, 20]) {
    await countedTills.runWithContext({ atomic: city.atomic } as ServerContext);
    city.wait(hours);
  }
  const { pending } = await anna.empire_me();
  expect(pending).toBeGreaterThan(0);
  await change(ben);
  await countedTills.runWithContext({ atomic: city.atomic } as ServerContext);
  const rents = await city.atomic(
    (call) => call.all`select sum(delta) as coins from ledger where kind = 'rent' and player = ${anna.id}`,
  );
  expect(rents).toEqual([{ coins: pending }]);
  expect([await anna.empire_me(), await ben.empire_me()]).toMatchObject([{ pending: 0 }, { pending: 0 }]);
});
