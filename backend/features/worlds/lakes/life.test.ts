import { beforeEach, expect, test } from 'vitest';
import { huntAt } from '../../../../records/worlds/lakes/hunt.ts';
import { worthOfNight } from '../../../../records/worlds/lakes/life.ts';
import { neighboursCelebrate } from '../../../city/lakes/parties.ts';
import { treasuresOf } from '../../../city/lakes/treasures.ts';
import { firstHouses } from '../../../content/lakes/first-houses.ts';
import { type Caller, testCity } from '../../../testing/city.ts';
import { makeEligible } from '../../../testing/clans.ts';
import { shareHome } from '../../../testing/homes.ts';
import { clearLand, giveShops, wrongBalances } from '../../../testing/land.ts';
import { endWeeks } from '../../../week-end.ts';

const city = testCity();
let anna: Caller;
let ben: Caller;
let cem: Caller;
let newcomer: Caller;

const HOUSE = JSON.stringify({ w: [[1, 1, 'h']] });
const own = { p_id: 1 };

/** Anna has a house at the lakes. All but the newcomer have played for a week. */
beforeEach(async () => {
  [anna, ben, cem, newcomer] = await city.players('@Anna', '@Ben', '@Cem', '@New');
  await makeEligible(city, anna, ben, cem);
  await build(anna, 1);
});

function build({ id: owner }: Caller, id: number) {
  return city.atomic((call) =>
    call.insert('lake_lots', [{ id, owner, land: 37_500, design: JSON.parse(HOUSE), changed_at: call.now }]),
  );
}

const coinsOf = async (player: Caller) => (await player.empire_me()).balance;
const lifeOf = async (player: Caller, lot = 1) =>
  (await player.empire_hl_extra()).lots.find(({ id }) => id === lot);
/** Gives players enough past rent to spend coins with others. */
const enrich = (...players: Caller[]) =>
  city.atomic(async (call) => {
    for (const { id } of players) {
      await call.all`update players set earned = 100000 where id = ${id}`;
      await call.pay(id, 50_000, 'gift');
    }
  });

test('visitors can like a house once a day, and only real people earn coins for it', async () => {
  const before = await coinsOf(anna);
  expect(await lifeOf(ben)).toMatchObject({ likes: 0, liked: false, for_like: 50 });
  expect(await ben.empire_hl_like(own)).toEqual({ you_got: 50, owner_paid: 150 });
  await expect(ben.empire_hl_like(own)).rejects.toThrow('liked_today');
  await expect(anna.empire_hl_like(own)).rejects.toThrow('own_like');
  expect((await lifeOf(newcomer))?.for_like).toBe(0);
  expect(await newcomer.empire_hl_like(own)).toEqual({ you_got: 0, owner_paid: 0 });
  // Players who share a home with the owner may be the same person.
  await shareHome(city, [anna, cem]);
  expect(await cem.empire_hl_like(own)).toEqual({ you_got: 0, owner_paid: 0 });
  expect(await lifeOf(anna)).toMatchObject({ likes: 3, earned: 150 });
  expect((await coinsOf(anna)) - before).toBe(150);
  city.wait(24);
  expect(await ben.empire_hl_like(own)).toEqual({ you_got: 50, owner_paid: 150 });
  expect(await wrongBalances(city)).toEqual([]);
});

test('three guests sleep in a house at the price that they have read, and earn more rent for a day', async () => {
  await enrich(ben, cem, newcomer);
  const night = { ...own, p_price: 1_000 };
  await expect(ben.empire_hl_book(night)).rejects.toThrow('not_for_rent');
  await expect(ben.empire_hl_rent_set(night)).rejects.toThrow('not_your_lot');
  await expect(anna.empire_hl_rent_set({ ...own, p_price: 999 })).rejects.toThrow('bad_price');
  await anna.empire_hl_rent_set({ ...own, p_price: 2_500 });
  await expect(ben.empire_hl_book(night)).rejects.toThrow('night_changed');
  await anna.empire_hl_rent_set(night);
  const before = { anna: await coinsOf(anna), ben: await coinsOf(ben) };
  await ben.empire_hl_book(night);
  await newcomer.empire_hl_book(night);
  await expect(ben.empire_hl_book({ p_id: 3, p_price: 1_000 })).rejects.toThrow('already_staying');
  const [dora] = await city.players('@Dora');
  await enrich(dora);
  const last = await Promise.allSettled([cem.empire_hl_book(night), dora.empire_hl_book(night)]);
  expect(last.map(({ status }) => status).sort()).toEqual(['fulfilled', 'rejected']);
  expect(await coinsOf(ben)).toBe(before.ben - 1_000);
  expect(await coinsOf(anna)).toBe(before.anna + 2_700);
  expect((await ben.empire_hl_extra()).stay?.lot).toBe(1);
  city.wait(25);
  expect((await ben.empire_hl_extra()).stay).toBeNull();
  expect(await lifeOf(ben)).toMatchObject({ guests: 0 });
  expect(await wrongBalances(city)).toEqual([]);
});

test("an empty lot can't have guests or likes", async () => {
  await anna.empire_hl_save({ ...own, p_design: {} });
  await expect(anna.empire_hl_rent_set({ ...own, p_price: 1_000 })).rejects.toThrow('house_empty');
  await expect(ben.empire_hl_like(own)).rejects.toThrow('house_empty');
  const { lots } = await ben.empire_hl_all({});
  expect(lots.find(({ id }) => id === own.p_id)).toMatchObject({ owner: '@Anna', design: null });
});

test("newcomers can sleep at AI players' houses, but not rent out a spare one", async () => {
  const { lots } = await newcomer.empire_hl_extra();
  expect(lots.filter(({ price }) => price)).toHaveLength(firstHouses.length);
  await clearLand(city);
  const land = { y: 42, owner: newcomer.id, land: 9_000, paid: 2_000 };
  await city.atomic(async (call) => {
    await call.insert('plots', [{ ...land, x: 43, item: 'bank', rent_from: call.now }]);
    await call.insert('plots', [{ ...land, x: 46, item: 'palace' }]);
  });
  const rent = async () => (await newcomer.empire_me()).rent;
  const before = await newcomer.empire_me();
  await newcomer.empire_hl_book({ p_id: 3, p_price: 1_000 });
  // They get what the page promised, on top of other bonuses.
  expect(before.bonus).toBeGreaterThan(0.1);
  expect((await rent()) - before.rent).toBeCloseTo(worthOfNight(before), -1);
  city.wait(23.9);
  const last = await rent();
  city.wait(0.2);
  expect(await rent()).toBeLessThan(last / 1.03);
  await build(newcomer, 2);
  await expect(newcomer.empire_hl_rent_set({ p_id: 2, p_price: 1_000 })).rejects.toThrow('new_host');
});

test('a fine house at the lakes lifts its owner’s rent in the city', async () => {
  await clearLand(city);
  await giveShops(city, [anna], 'hotel');
  const rent = async () => (await anna.empire_me()).rent;
  const before = await rent();
  const walls = Array.from({ length: 400 }, (_, at) => [at % 20, Math.floor(at / 20), 'h']);
  await city.atomic(
    (call) =>
      call.all`update lake_lots set design = ${JSON.stringify({ w: walls })}, spent = 48000 where owner = ${anna.id}`,
  );
  expect(await rent()).toBeGreaterThan(1.02 * before);
  expect(await rent()).toBeLessThan(1.06 * before);
});

test('players can give one two-hour party a day, and earn coins for real guests', async () => {
  const before = { anna: await coinsOf(anna), ben: await coinsOf(ben) };
  await expect(ben.empire_hl_party_join(own)).rejects.toThrow('no_party');
  await anna.empire_hl_party_start(own);
  await expect(anna.empire_hl_party_start(own)).rejects.toThrow('party_today');
  expect(await ben.empire_hl_party_join(own)).toEqual({ you_got: 100 });
  await expect(ben.empire_hl_party_join(own)).rejects.toThrow('party_joined');
  expect(await newcomer.empire_hl_party_join(own)).toEqual({ you_got: 0 });
  await city.atomic(neighboursCelebrate.run);
  expect((await lifeOf(anna))?.party).toMatchObject({ guests: 3, brought: 250, joined: false });
  expect(await coinsOf(anna)).toBe(before.anna - 1_000 + 250);
  expect(await coinsOf(ben)).toBe(before.ben + 100);
  city.wait(2.01);
  await expect(cem.empire_hl_party_join(own)).rejects.toThrow('no_party');
  expect((await lifeOf(anna))?.party).toBeNull();
  expect(await wrongBalances(city)).toEqual([]);
});

test('there are always two parties at the lakes', async () => {
  const hosts = new Set<number>();
  for (let hour = 0; hour < 12; hour++) {
    await city.atomic(neighboursCelebrate.run);
    const { lots } = await city.guest.empire_hl_extra();
    const parties = lots.filter(({ party }) => party);
    expect(parties.map(({ party }) => (party?.guests ?? 0) > 3)).toEqual([true, true]);
    for (const { id } of parties) hosts.add(id);
    city.wait(1);
  }
  expect(hosts).toEqual(new Set(firstHouses.map(({ lot }) => lot)));
});

test("AI players don't join a full party", async () => {
  const parties = async () => (await city.guest.empire_hl_extra()).lots.filter(({ party }) => party);
  for (let time = 0; time < 8; time++) await city.atomic(neighboursCelebrate.run);
  const [full] = await parties();
  await ben.empire_hl_party_join({ p_id: full?.id ?? 0 });
  await city.atomic(neighboursCelebrate.run);
  expect((await parties())[0]?.party?.guests).toBe((full?.party?.guests ?? 0) + 1);
});

test("friends who live side by side raise each other's rent", async () => {
  await build(ben, 2);
  await build(cem, 38);
  const next = async (player: Caller) => (await player.empire_hl_extra()).nb;
  expect(await next(newcomer)).toBeNull();
  await city.atomic(async (call) => {
    const pairs = [
      [anna, ben],
      [ben, anna],
      [anna, cem],
      [cem, anna],
    ] as const;
    const since = { asked_at: call.now, accepted_at: call.now };
    await call.insert(
      'follows',
      pairs.map(([one, other]) => ({ player: one.id, followed: other.id, ...since })),
    );
  });
  city.wait(24 * 8);
  expect(await next(anna)).toEqual({ pct: 0, friends: [] });
  await ben.empire_ping({ p_world: 4 });
  expect(await next(anna)).toEqual({ pct: 3, friends: ['@Ben'] });
  await cem.empire_ping({ p_world: 4 });
  expect(await next(cem)).toEqual({ pct: 0, friends: [] });
});

test('eight treasures are found once, and the first to find them all wins', async () => {
  const { spots, next } = await ben.empire_wk_hunt_me();
  const before = await coinsOf(ben);
  const findAll = async (player: Caller) => {
    let last: Awaited<ReturnType<Caller['empire_wk_claim']>> | undefined;
    for (const { i } of spots) {
      if (last) await expect(player.empire_wk_claim({ p_idx: i })).rejects.toThrow('treasure_far');
      city.wait(1 / 60);
      last = await player.empire_wk_claim({ p_idx: i });
    }
    return last;
  };
  // A spare account takes no place from others.
  expect(await findAll(newcomer)).toEqual({ coins: 150, found: 8, bonus: 1_000, place: null });
  expect((await newcomer.empire_wk_hunt_me()).pays).toEqual({ each: 150, all: 1_000 });
  expect(await findAll(ben)).toEqual({ coins: 1_500, found: 8, bonus: 25_000, place: 1 });
  await expect(ben.empire_wk_claim({ p_idx: spots[0]?.i ?? 0 })).rejects.toThrow('already_found');
  expect((await coinsOf(ben)) - before).toBe(8 * 1_500 + 25_000);
  expect(await findAll(cem)).toMatchObject({ bonus: 20_000, place: 2 });
  expect((await anna.empire_wk_hunt_me()).top).toEqual(['@Ben', '@Cem']);

  city.wait((Date.parse(next) - Date.now()) / 3_600_000 + 0.01);
  await expect(anna.empire_wk_claim({ p_idx: spots[0]?.i ?? 0 })).rejects.toThrow('treasure_gone');
  const later = await ben.empire_wk_hunt_me();
  expect(later.top).toEqual([]);
  expect(later.spots.map(({ i, found }) => [i, found])).toEqual(spots.map(({ i }) => [i + 8, false]));
  expect(await wrongBalances(city)).toEqual([]);
});

test.each([
  ['2026-03-30T16:59:59Z', -1, '2026-03-30T17:00:00.000Z'],
  ['2026-03-30T17:00:00Z', 0, '2026-04-06T17:00:00.000Z'],
  ['2026-01-04T23:30:00Z', -13, '2026-01-05T18:00:00.000Z'],
])('at %s, the next treasures are still to come', (at, weeks, next) => {
  const { hunt, next: start } = huntAt(new Date(at));
  expect([hunt - huntAt(new Date('2026-04-01T12:00Z')).hunt, start.toISOString()]).toEqual([weeks, next]);
});

test('treasures change their places every week', () => {
  for (let hunt = 3_000; hunt < 3_020; hunt++) {
    const places = [...treasuresOf(hunt), ...treasuresOf(hunt + 1)].map(({ u, v }) => `${u},${v}`);
    expect(new Set(places).size).toBe(16);
  }
});

test('the most liked houses of a week win, one for each owner', async () => {
  await build(anna, 2);
  await build(ben, 4);
  await endWeeks(city);
  for (const p_id of [1, 2, 4]) await cem.empire_hl_like({ p_id });
  await ben.empire_hl_like(own);
  await newcomer.empire_hl_like({ p_id: 4 });
  await endWeeks(city);
  city.wait(7 * 24);
  await endWeeks(city);
  const { board } = await anna.empire_map_awards_me();
  expect(board.map(({ handle, n, prize }) => [handle, n, prize])).toEqual([
    ['@Anna', 2, 40_000],
    ['@Ben', 1, 25_000],
  ]);
  expect(await anna.empire_map_award_claim({ p_map: 'lakes' })).toEqual({ amount: 40_000 });
});
