import { expect, test } from 'vitest';
import { HOUR } from '../../../records/time.ts';
import { dateOf, startOfWeek } from '../../../records/week.ts';
import { testCity } from '../../testing/city.ts';
import { found, traders } from '../../testing/clans.ts';
import { waitForMonday } from '../../testing/week.ts';
import { moods } from './mood.ts';

const city = testCity();

const monday = dateOf(startOfWeek(new Date()));

function openWeek() {
  return city.atomic((call) => call.all`insert into desk_weeks values (${dateOf(startOfWeek(call.now))})`);
}

function rowsOf<Row>(view: string) {
  return city.atomic((call) => call.all<Row>([`select * from page.${view}`] as never));
}

async function badgesOf(key: string) {
  const lists = await Promise.all(
    ['korl_badges', 'korl_badges_v6', 'korl_badges_v8'].map((view) =>
      rowsOf<{ handle_key: string; code: string }>(view),
    ),
  );
  return lists.flat().flatMap(({ handle_key, code }) => (handle_key === key ? [code] : []));
}

test('a challenge needs a week, another trader on X, and room', async () => {
  const [anna, ben] = await traders(city, '@Anna', '@Ben');
  const [mail] = await city.players('@Mail');
  await waitForMonday(city, 1);
  await expect(mail.duel_create({ p_opponent: 'ben' })).rejects.toThrow('x_only');
  await expect(anna.duel_create({ p_opponent: 'ben' })).rejects.toThrow('no_round');
  await openWeek();
  await expect(anna.duel_create({ p_opponent: ' ANNA ' })).rejects.toThrow('self_duel');
  for (const name of ['@mail', 'b_n', ''])
    await expect(anna.duel_create({ p_opponent: name })).rejects.toThrow('no_trader');
  for (let open = 0; open < 3; open++) await anna.duel_create({ p_opponent: open ? 'ben' : '@BEN' });
  await expect(anna.duel_create({ p_opponent: 'ben' })).rejects.toThrow('too_many_duels');

  const duels = async () => (await rowsOf<{ id: number }>('duels')).sort((one, other) => one.id - other.id);
  const [first, second, third] = await duels();
  const accept = { p_id: first?.id ?? 0, p_accept: true };
  await expect(anna.duel_respond(accept)).rejects.toThrow('duel_over');
  await ben.duel_respond(accept);
  await expect(ben.duel_respond({ ...accept, p_accept: false })).rejects.toThrow('duel_over');
  await ben.duel_respond({ p_id: second?.id ?? 0, p_accept: false });
  expect(await duels()).toEqual([
    expect.objectContaining({ a: '@Anna', b_key: '@ben', status: 'active', winner_key: null }),
    expect.objectContaining({ status: 'declined' }),
    expect.objectContaining({ status: 'pending' }),
  ]);
  // After a refusal, players can't be asked again at once.
  await expect(anna.duel_create({ p_opponent: 'ben' })).rejects.toThrow('asked_lately');
  city.wait(25);
  await anna.duel_create({ p_opponent: 'ben' });
  expect(await badgesOf('@ben')).toEqual(expect.arrayContaining(['verified', 'duelist']));

  // There is no time left to play a new duel.
  await waitForMonday(city, -0.9);
  await expect(ben.duel_respond({ p_id: third?.id ?? 0, p_accept: true })).rejects.toThrow('duel_over');
  await expect(ben.duel_create({ p_opponent: 'anna' })).rejects.toThrow('no_round');
});

test('playing any of the games counts as an active day in the weekly race', async () => {
  const [anna, ben] = await city.players('@Anna', '@Ben');
  city.settings.vobbleOff = false;
  await waitForMonday(city, 1);
  await anna.fund_open({ p_name: 'Anna & Co', p_open: true });
  const call = { symbol: 'AVAX', direction: 'bull', target: 1e6, timeframe: '1w' } as const;
  await ben.insert_brainstorm_ideas(call);
  const days = await city.atomic(
    (call) => call.all`select handle, days from race
    join players on id = player where player in (${anna.id}, ${ben.id}) order by handle`,
  );
  expect(days).toEqual([
    { handle: '@Anna', days: 1 },
    { handle: '@Ben', days: 1 },
  ]);
});

test("a bio is shared with the city's profile, and can't contain links", async () => {
  const [anna] = await traders(city, '@Anna');
  const [mail] = await city.players('@Mail');
  await expect(mail.save_profile({ p_bio: 'Hello' })).rejects.toThrow('x_only');
  for (const bio of ['see korl.xyz', 'x'.repeat(161)])
    await expect(anna.save_profile({ p_bio: bio })).rejects.toThrow('bad_bio');
  await anna.save_profile({ p_bio: ' Buy <b>low</b> ' });
  const rows = await rowsOf<{ handle_key: string }>('profiles');
  const own = expect.objectContaining({ handle_key: '@anna', bio: 'Buy <b>low</b>', on_x: true });
  expect(rows).toContainEqual(own);
  expect(await badgesOf('@anna')).toContain('profile');
  await anna.save_profile({ p_bio: '' });
  expect(await badgesOf('@anna')).not.toContain('profile');
});

test("a clan's founder keeps the badge when the clan has ended", async () => {
  const [anna] = await traders(city, '@Anna');
  await found(anna, 'OAK');
  expect(await badgesOf('@anna')).toEqual(expect.arrayContaining(['clan_member', 'clan_founder']));
  await anna.clan_leave();
  expect(await badgesOf('@anna')).toContain('clan_founder');
});

test("the desk's results appear in statistics, boards, badges and the report", async () => {
  const [anna] = await traders(city, '@Anna');
  const now = new Date();
  const ago = (hours: number) => new Date(+now - hours * HOUR);
  const trade = { player: anna.id, symbol: 'AVAX', amount: 5000, pnl: null, pnl_pct: null, opened_at: null };
  await city.atomic(async (call) => {
    await call.insert('desk_trades', [
      { ...trade, action: 'buy', at: now },
      { ...trade, action: 'sell', at: now, pnl: 2750, pnl_pct: 55, opened_at: ago(200) },
      { ...trade, action: 'cover', at: now, pnl: -1500, pnl_pct: -30, opened_at: ago(0.001) },
      { ...trade, action: 'sell', at: now, amount: 900, pnl: -800, pnl_pct: -89, opened_at: ago(4) },
    ]);
    await call.all`insert into price_calls (player, at, symbol, direction, target, price)
      values (${anna.id}, ${ago(24 * 7)}, 'AVAX', 'bull', 30, 24)`;
    await call.all`insert into desk_days
      select current_date - day, ${anna.id}, 4 - day from generate_series(2, 5) day`;
  });
  expect(await rowsOf('desk_stats')).toEqual([
    expect.objectContaining({
      trades: 4,
      closed: 3,
      win_rate: 33,
      best_pct: 55,
      worst_pct: -89,
      realized: 450,
      sprint_wins: 2,
      fav_symbol: 'AVAX',
    }),
  ]);
  expect(await rowsOf('sprint_winners')).toHaveLength(2);
  expect(await rowsOf('desk_gain_loss')).toEqual([
    expect.objectContaining({ kind: 'loss', rk: 1, pnl: -1500 }),
    expect.objectContaining({ kind: 'gain', rk: 1, pnl: 2750 }),
  ]);
  const badges = await badgesOf('@anna');
  expect(badges).toEqual(expect.arrayContaining(['first_call', 'diamond', 'moon_shot', 'bought_top']));
  expect(badges).not.toContain('bear_slayer');
  expect(await city.guest.korl_week_stats()).toMatchObject({
    week_start: monday,
    mood: null,
    trades: 4,
    traders: 1,
    trades_prev: 0,
    calls: 0,
    calls_prev: 1,
  });
});

test('compares with the same part of the day a week ago', async () => {
  const [anna, ben] = await traders(city, '@Anna', '@Ben');
  await waitForMonday(city, 7 * 24 + 11);
  await city.atomic(
    (call) => call.all`insert into doings select player, event, ${call.now}::timestamptz::date - 7, amount
      from unnest(${[anna.id, ben.id]}::text[]) player, (values ('playGolf', 50), ('playDay', 1)) done (event, amount)`,
  );
  // In Amsterdam, it is noon or an hour later.
  const { games_prev, players_prev } = await city.guest.korl_week_stats();
  expect(Math.abs(games_prev - 52)).toBeLessThan(3);
  expect(players_prev).toBe(1);
});

test('the mood is lowest if all positions are short', async () => {
  const [anna] = await city.players('@Anna');
  city.settings.vobbleOff = false;
  await anna.desk_trade({ p_symbol: 'AVAX', p_action: 'short', p_amount: 1000 });
  await city.atomic((call) => moods.run(call));
  expect(await rowsOf('korl_mood')).toEqual([expect.objectContaining({ score: 0, desk_long_pct: 0 })]);
});
