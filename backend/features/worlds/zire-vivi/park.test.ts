import { beforeEach, expect, test } from 'vitest';
import { parkVisitors } from '../../../city/park/first-parks.ts';
import { recountedParks } from '../../../city/park/parks.ts';
import { type Caller, testCity } from '../../../testing/city.ts';
import { runJobs } from '../../../testing/desk.ts';
import { havePlayed } from '../../../testing/homes.ts';
import { clearLand, give, giveShops, wrongBalances } from '../../../testing/land.ts';
import { testPayer } from '../../../testing/payments.ts';
import { playedInRace, waitForMonday } from '../../../testing/week.ts';

const city = testCity();
const bank = testPayer(city);
let anna: Caller;
let ben: Caller;

beforeEach(async () => {
  await clearLand(city);
  [anna, ben] = await city.players('@Anna', '@Ben');
  await giveShops(city, [anna, ben]);
});

const own = { p_handle: '' };
const build = (p_code: string, p_x: number, p_y: number, player = anna) =>
  player.empire_park_build({ p_code, p_x, p_y });

async function street(from: number, to: number, player = anna) {
  for (let v = from; v <= to; v++) await build('path', 23, v, player);
}

const idOf = async (code: string) =>
  (await anna.empire_park_view(own)).items.find((item) => item.code === code)?.id ?? 0;

test('6,000 coins are enough for the first goal, and two weeks of income match the ledger', async () => {
  expect(await anna.empire_park_view(own)).toMatchObject({ mine: true, items: [], fee: 10, till: 0 });
  const { balance, value } = await anna.empire_me();
  await expect(anna.empire_park_collect()).rejects.toThrow('till_empty');
  await street(44, 47);
  await build('spiralslide', 24, 44);
  // Rides have a price from the start, so the park earns something at once.
  expect((await anna.empire_park_view(own)).stats.ride_income).toBeGreaterThan(0);
  await expect(anna.empire_park_award({ p_tier: 1 })).rejects.toThrow('not_yet');
  await build('bouncy', 21, 44);
  await build('popcorn', 24, 46);
  await build('lemonade', 24, 47);
  const spent = balance - (await anna.empire_me()).balance;
  expect(spent).toBe(40 + 1_500 + 2_600 + 600 + 500);
  expect((await anna.empire_me()).value).toBe(value + spent);
  expect((await anna.empire_tourism_me()).parts.park).toBe(Math.round(0.005 * spent));
  const view = await anna.empire_park_view(own);
  expect(view.items.at(-1)).toMatchObject({ code: 'lemonade', x: 24, y: 47, rot: 0, price: 8 });
  expect((await anna.empire_me()).finished).toContainEqual({ screen: 'park', count: 1, coins: 500 });
  expect(await anna.empire_park_award({ p_tier: 1 })).toMatchObject({ coins: 500 });
  await expect(anna.empire_park_award({ p_tier: 1 })).rejects.toThrow('claimed');
  expect((await anna.empire_park_awards_me()).done).toEqual([1]);

  const slide = await idOf('spiralslide');
  let [earned, due] = [0, 0];
  for (let day = 1; day <= 14; day++) {
    await anna.empire_park_price({ p_id: slide, p_price: day });
    await anna.empire_park_set({ p_name: 'Wobble Hill', p_fee: day });
    const { stats, full_at } = await anna.empire_park_view(own);
    const { per_day } = stats;
    // The income isn't collected for five days. It stops growing after three.
    const away = day === 7 ? 5 : 1;
    city.wait(24 * away);
    const now = await city.atomic(async (call) => call.now.getTime());
    expect(Date.parse(full_at ?? '') < now).toBe(away > 3);
    due += per_day * Math.min(3, away);
    const { park_till } = await anna.empire_me();
    const { amount } = await anna.empire_park_collect();
    expect(amount).toBe(park_till);
    earned += amount;
  }
  expect(Math.abs(due - earned)).toBeLessThan(2);
  const [ledger] = await city.atomic(
    (call) => call.all`select sum(delta)::int as sum from ledger where player = ${anna.id} and kind = 'park'`,
  );
  expect(ledger).toEqual({ sum: earned });
  const { chains } = await anna.empire_goals_me();
  expect(chains.find(({ code }) => code === 'popcorn')?.have).toBe(earned);
  expect(await wrongBalances(city)).toEqual([]);
  const [notice] = await city.atomic(
    (call) => call.all`select text from notices where player = ${anna.id} and about = 'full till'`,
  );
  expect(notice).toMatchObject({ text: expect.stringContaining('is full') });
});

test("a higher price doesn't count for earlier days", async () => {
  await street(44, 47);
  await build('spiralslide', 24, 44);
  await anna.empire_park_set({ p_name: null, p_fee: 0 });
  const slide = await idOf('spiralslide');
  await anna.empire_park_price({ p_id: slide, p_price: 0 });
  city.wait(48);
  await anna.empire_park_price({ p_id: slide, p_price: 6 });
  expect((await anna.empire_park_view(own)).stats.per_day).toBeGreaterThan(20);
  await expect(anna.empire_park_collect()).rejects.toThrow('till_empty');
});

test('a ride moved away from the path loses its guests, and may overlap its old place', async () => {
  await street(46, 47);
  await build('bouncy', 24, 46);
  const move = async (p_x: number) => anna.empire_park_move({ p_id: await idOf('bouncy'), p_x, p_y: 46 });
  const rides = async () => (await anna.empire_park_view(own)).stats.rides;
  expect(await rides()).toBe(1);
  await move(25);
  expect(await rides()).toBe(0);
});

test.each<[string, () => Promise<unknown>, string]>([
  ['a ride where something stands', () => build('bouncy', 23, 46), 'no_space'],
  ['a ride across the fence', () => build('bouncy', 47, 0), 'no_space'],
  ['an unknown ride', () => build('toString', 1, 1), 'bad_code'],
  ['a ride for members', () => build('viplounge', 1, 1), 'vip_only'],
  ['a palace for coins', () => build('bullpalace', 1, 1), 'no_palace'],
  ['a ride for $KORL', () => build('korlwheel', 1, 1), 'need_korl'],
  [
    'a price of 61',
    async () => anna.empire_park_price({ p_id: await idOf('bumper'), p_price: 61 }),
    'park_price',
  ],
  [
    'a price for a path',
    async () => anna.empire_park_price({ p_id: await idOf('path'), p_price: 1 }),
    'park_price',
  ],
  ['a ticket of 201', () => anna.empire_park_set({ p_name: null, p_fee: 201 }), 'park_fee'],
  [
    'a turn that would not fit',
    async () => anna.empire_park_rotate({ p_id: await idOf('bumper') }),
    'cant_turn',
  ],
  [
    'a ride moved onto a path',
    async () => anna.empire_park_move({ p_id: await idOf('bumper'), p_x: 21, p_y: 46 }),
    'no_space',
  ],
  [
    "a ride in somebody else's park",
    async () => ben.empire_park_remove({ p_id: await idOf('bumper') }),
    'not_in_park',
  ],
  ['a visit where there is no park', () => anna.empire_park_ticket({ p_handle: '@Ben' }), 'no_park'],
  ['a like for oneself', () => anna.empire_park_like({ p_handle: '@anna' }), 'own_park'],
])('refuses %s', async (_, attempt, refusal) => {
  await give(city, anna, 50_000);
  await street(46, 47);
  await build('bumper', 24, 46);
  await expect(attempt()).rejects.toThrow(refusal);
});

/** Makes a player count, as if they had played for a week. */
async function beKnown(player: Caller) {
  await player.empire_ping({ p_world: 0 });
  await city.atomic((call) => call.all`update players set earned = 50000 where id = ${player.id}`);
  await city.atomic((call) => havePlayed(call, player.id));
}

test('a visitor pays once a day, likes the park and signs its guestbook', async () => {
  await street(44, 47);
  await build('spiralslide', 24, 44);
  const at = { p_handle: '@Anna' };
  expect(await ben.empire_park_ticket(at)).toEqual({ fee: 0 });
  city.wait(24);
  await beKnown(ben);
  const top = async () =>
    (await ben.empire_park_top({ p_handle: null })).find(({ owner }) => owner === '@Anna');
  expect(await top()).toMatchObject({ fee: 10, visits: 1, rides: 1 });
  const { balance } = await ben.empire_me();
  await expect(ben.empire_park_ticket({ ...at, p_fee: 9 })).rejects.toThrow('ticket_changed');
  expect(await ben.empire_park_ticket({ ...at, p_fee: 10 })).toEqual({ fee: 10 });
  expect(await ben.empire_park_ticket(at)).toEqual({ fee: 0 });
  expect((await ben.empire_me()).balance).toBe(balance - 10);
  expect(await top()).toMatchObject({ fee: 0, visits: 2 });

  await ben.empire_park_like(at);
  await expect(ben.empire_park_like(at)).rejects.toThrow('once_a_day');
  for (const p_body of ['See www.free-coins.com', ' ', 'x'.repeat(141)])
    await expect(ben.empire_park_note({ ...at, p_body })).rejects.toThrow('park_note');
  await ben.empire_park_note({ ...at, p_body: 'My hat is still up there.' });
  const social = await anna.empire_park_social(own);
  expect(social).toMatchObject({
    likes: 1,
    week: 1,
    liked: false,
    signed: 1,
    top: [{ handle: '@Anna', likes: 1, fee: 0 }],
  });
  expect(social.notes).toMatchObject([
    { handle: '@Ben', body: 'My hat is still up there.', can_del: true, fee: null },
  ]);
  await anna.empire_park_note_del({ p_id: social.notes[0]?.id ?? 0 });
  expect((await ben.empire_park_social(at)).notes).toEqual([]);
  expect(await wrongBalances(city)).toEqual([]);
});

test('a third copy costs $KORL, and its place stays free until it is paid for', async () => {
  await build('spiralslide', 1, 1);
  await build('spiralslide', 2, 1);
  await expect(build('spiralslide', 3, 1)).rejects.toThrow('need_korl');
  expect(await anna.empire_park_quote({ p_code: 'spiralslide' })).toEqual({ korl: 300 });
  const order = { p_kind: 'park', p_code: 'spiralslide', p_x: 3, p_y: 1 };
  await expect(anna.empire_korl_intent({ ...order, p_x: 2 })).rejects.toThrow('no_space');
  const intent = await anna.empire_korl_intent(order);
  await expect(build('p_tree', 3, 1)).rejects.toThrow('no_space');
  await expect(anna.empire_korl_intent({ ...order, p_code: 'korltower' })).rejects.toThrow('no_space');
  expect(await bank.claim({ ref: intent.ref, tx: await bank.pay(intent) })).toMatchObject({ ok: true });
  const slides = (await anna.empire_park_view(own)).items.filter(({ code }) => code === 'spiralslide');
  expect(slides.map(({ x, y }) => [x, y])).toEqual([
    [1, 1],
    [2, 1],
    [3, 1],
  ]);
  const { balance } = await anna.empire_me();
  await anna.empire_park_remove({ p_id: slides[0]?.id ?? 0 });
  expect((await anna.empire_me()).balance).toBe(balance + 750);
  await anna.empire_park_remove({ p_id: slides[2]?.id ?? 0 });
  expect((await anna.empire_me()).balance).toBeLessThanOrEqual(balance + 1_500);
});

test('a ride for $KORL earns coins, but nothing for the weekly race', async () => {
  await waitForMonday(city, 1);
  await street(44, 47);
  await build('spiralslide', 24, 44);
  const perDay = async () => (await anna.empire_park_view(own)).stats.per_day;
  const plain = await perDay();
  const intent = await anna.empire_korl_intent({ p_kind: 'park', p_code: 'korltower', p_x: 24, p_y: 45 });
  await bank.claim({ ref: intent.ref, tx: await bank.pay(intent) });
  const all = await perDay();
  expect(all).toBeGreaterThan(1.1 * plain);
  const before = await playedInRace(city, anna);
  city.wait(24);
  // Away from the path, it attracts no more guests, but keeps its income of today.
  const tower = await idOf('korltower');
  await anna.empire_park_move({ p_id: tower, p_x: 40, p_y: 1 });
  const { amount } = await anna.empire_park_collect();
  expect(Math.abs(amount - all)).toBeLessThan(2);
  expect(Math.abs((await playedInRace(city, anna)) - before - plain)).toBeLessThan(2);
});

test('two AI players a week visit parks with rides, and sign the guestbook', async () => {
  for (const player of [anna, ben]) await player.empire_ping({ p_world: 0 });
  await street(46, 47);
  await build('spiralslide', 24, 46);
  await street(46, 47, ben);
  // Visits depend on chance, and so on the time of the test. Two days are always enough.
  for (let halfHour = 0; halfHour < 96; halfHour++) {
    city.wait(0.5);
    await runJobs(city, parkVisitors);
  }
  const { notes } = await anna.empire_park_social(own);
  expect(new Set(notes.map(({ body }) => body)).size).toBe(2);
  expect((await ben.empire_park_social(own)).notes).toEqual([]);
  expect(await anna.empire_park_view(own)).toMatchObject({ visits: 2 });
});

test('owners find their park even among many better ones', async () => {
  await street(44, 47);
  expect(await ben.empire_park_top({ p_handle: '@anna' })).toMatchObject([{ owner: '@Anna', fee: 0 }]);
  expect(await anna.empire_park_top({ p_handle: '@Ben' })).toEqual([]);
});

test('AI players have parks worth a visit from the first day', async () => {
  const parks = await anna.empire_park_top({ p_handle: null });
  expect(parks).toHaveLength(8);
  for (const { owner, rides, rating } of parks) {
    const { stats, items } = await anna.empire_park_view({ p_handle: owner });
    expect([owner, stats.rides, rating > 25, stats.guests > 30, items.length > 60]).toEqual([
      owner,
      rides,
      true,
      true,
      true,
    ]);
  }
});

test("recounting raises an old park's income, and keeps its uncollected coins", async () => {
  await street(46, 47);
  await build('spiralslide', 24, 46);
  const { stats } = await anna.empire_park_view(own);
  const before = JSON.stringify({ ...stats, per_day: 48 });
  await city.atomic(
    (call) =>
      call.all`update parks set day = ${before} where owner = (select id from players where handle = '@Anna')`,
  );
  city.wait(24);
  await city.atomic((call) => recountedParks.run(call));
  expect(await anna.empire_park_view(own)).toMatchObject({ stats, till: 48 });
  city.wait(24);
  expect((await anna.empire_park_view(own)).till).toBe(48 + stats.per_day);
});
