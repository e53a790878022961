import { updateScores } from '../../backend/city/clans/battle.ts';
import type { Call } from '../../backend/define.ts';
import { openStore } from '../../backend/store.ts';
import { copyOfTheCity } from '../../backend/testing/founded-city.ts';
import { startOfWeek } from '../../records/week.ts';
import { milliseconds, percentiles } from './times.ts';

const CLANS = 300;

/** The time for the board of all clans, and for counting their battle. */
export async function clans() {
  const city = await copyOfTheCity();
  const database = await city.open();
  const store = openStore(database);
  await store.atomic(fillClans);
  const count = () => store.atomic((call) => updateScores(call, startOfWeek(call.now)));
  const board = (limit: number) =>
    store.view('clan_board', new URLSearchParams(`select=*&order=score.desc,created_at&limit=${limit}`));
  const counts: number[] = [];
  const boards: number[] = [];
  for (let round = 0; round < 9; round++) {
    counts.push(await milliseconds(count));
    // A different query each time, as answers are cached for a second.
    boards.push(await milliseconds(() => board(CLANS + round)));
  }
  console.log(`  the board of ${CLANS} full clans: ${percentiles(boards)}`);
  console.log(`  counting their battle, once a minute: ${percentiles(counts)}`);
  await database.close();
  await city.remove();
}

/** Ten members in each clan, who own five assets and have traded all of them this week. */
async function fillClans(call: Call) {
  await call.all`insert into clans (name, tag, logo) select 'Clan ' || n, 'C' || n, '{}' from generate_series(1, ${CLANS}) n`;
  await call.all`insert into accounts (kind, wanted) select 'x', '@c' || n from generate_series(1, ${10 * CLANS}) n`;
  await call.all`insert into players (handle, account, clan)
    select wanted, accounts.id, clans.id from accounts join clans on tag = 'C' || 1 + substr(wanted, 3)::int % ${CLANS}::int
    where wanted like '@c%'`;
  await call.all`insert into stock_positions
    select id, symbol, 10, 1000 from players, (select symbol from assets where kind <> 'index' order by place limit 5) traded
    where handle like '@c%' and account is not null`;
  await call.all`insert into stock_trades (player, symbol, at, side, qty, price, coins)
    select player, symbol, ${call.now}, 'buy', 10, 100, 1000 from stock_positions`;
  await call.all`analyze`;
}
