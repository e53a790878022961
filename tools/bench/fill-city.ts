import type { Call } from '../../backend/define.ts';
import { land } from '../../records/land/land-sale.ts';
import { dateOf, weekBegan } from '../../records/week.ts';

const PLAYERS = 2000;

/** Fills a city with as many players, two plots each, and with what they have done in a hundred days. */
export async function fillCity(call: Call) {
  const { now } = call;
  await call.all`insert into accounts (kind, wanted, created_at)
    select 'x', '@p' || n, ${now}::timestamptz - interval '100 days' from generate_series(1, ${PLAYERS}) n`;
  await call.all`insert into players (handle, account, created_at, balance, clan)
    select wanted, accounts.id, created_at, 100000, (select max(id) from clans where id % 15 = substr(wanted, 3)::int % 40)
    from accounts where wanted like '@p%'`;
  await call.all`create temp table crowd on commit drop as
    select id, clan, substr(handle, 3)::int as n from players where handle like '@p%' and account is not null`;
  await settle(call);
  await play(call);
  await talk(call);
  await deal(call);
}

async function settle(call: Call) {
  const owned = await call.all<{ x: number; y: number }>`select x, y from plots`;
  const taken = new Set(owned.map(({ x, y }) => `${x} ${y}`));
  const free = land.filter(({ x, y }) => !taken.has(`${x} ${y}`)).slice(0, 2 * PLAYERS);
  await call.all`insert into plots (x, y, owner, land, paid, item, rent_from)
    select x, y, id, 1000, 1000, case when place % 2 = 0 then 'lemonade' end,
      case when place % 2 = 0 then ${call.now}::timestamptz - interval '1 day' end
    from rows from (json_to_recordset(${JSON.stringify(free)}) as (x int, y int)) with ordinality as free (x, y, place)
    join crowd on n = 1 + place % ${PLAYERS}::int`;
}

async function play({ now, all }: Call) {
  const monday = dateOf(weekBegan(now));
  await all`insert into doings select id, event, ${now}::date - (n + 3 * back) % 100, 1
    from crowd, generate_series(1, 10) back, unnest(array['playDay', 'collectRent', 'build', 'chat', 'tradeStock']) event`;
  await all`insert into ledger (player, at, kind, delta)
    select id, ${now}::timestamptz - make_interval(hours => 12 * (200 - back)), (array['rent', 'bell', 'task'])[1 + back % 3], 10
    from generate_series(1, 200) back, crowd`;
  await all`insert into race (week, player, worth_before, worth, progress, place)
    select ${monday}::date - 7 * back, id, 1000, 2000, n % 50, case when back > 0 then n end from generate_series(0, 14) back, crowd`;
  await all`insert into race_rounds (week, closed_at) select distinct week, ${now}::timestamptz from race where place = 1`;
  await all`insert into clan_fighters (week, clan, player, score)
    select ${monday}::date - 7 * back, clan, id, 10 from generate_series(0, 14) back, crowd where clan is not null`;
  await all`insert into stock_positions select id, symbol, 10, 1000
    from crowd, (select symbol from assets where kind <> 'index' order by place limit 3) traded`;
  await all`insert into stock_trades (player, symbol, at, side, qty, price, coins)
    select player, symbol, ${now}::timestamptz - make_interval(days => back), 'buy', 1, 100, 100
    from generate_series(0, 9) back, stock_positions`;
}

async function talk({ now, all }: Call) {
  await all`insert into messages (sender, receiver, at, body, seen)
    select one.id, other.id, ${now}::timestamptz - make_interval(hours => 200 - back), 'Hello', true
    from generate_series(1, 10) back, crowd one join crowd other on other.n = one.n % ${PLAYERS}::int + 1`;
  await all`insert into chat_lines (id, channel, player, kind, body, at, level, style)
    select 1000000 * extract(epoch from at)::bigint + id, 'plaza', sender, 'msg', body, at, 1, '{}' from messages`;
  await all`insert into gifts (sender, receiver, at, coins, got, told) select sender, receiver, at, 100, 90, true from messages`;
  await all`insert into follows select one.id, other.id, ${now}, ${now}
    from crowd one join crowd other on (one.n + other.n) % 200 = 0 and one.n <> other.n`;
}

async function deal({ now, all }: Call) {
  await all`insert into offers (kind, thing, item, owner, bidder, currency, price, made_at, status)
    select 'furniture', one.n, '{}', one.id, other.id, 'coins', 100, ${now}::timestamptz - make_interval(days => back), 'declined'
    from generate_series(1, 3) back, crowd one join crowd other on other.n = one.n % ${PLAYERS}::int + 1`;
  await all`insert into player_trades (kind, sender, receiver, gives, gets, made_at, status)
    select 'plots', owner, bidder, '{"plots": [], "coins": 10}', '{"plots": [], "coins": 10}', made_at, 'declined' from offers`;
  await all`insert into furniture (code, owner) select 'chair', id from crowd, generate_series(1, 5)`;
}
