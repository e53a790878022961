import type { Procedure } from '../../backend/define.ts';
import * as jobs from '../../backend/jobs.ts';
import * as procedures from '../../backend/procedures.ts';
import { openStore } from '../../backend/store.ts';
import { copyOfTheCity } from '../../backend/testing/founded-city.ts';
import { readSettings } from '../../settings.ts';
import { onBothDatabases } from './databases.ts';
import { fillCity } from './fill-city.ts';
import { milliseconds } from './times.ts';

/** What pages ask whenever something has changed, and players all the time. */
const ASKED = [
  'empire_chat_list',
  'empire_inbox',
  'empire_me',
  'empire_online',
  'empire_ping',
  'empire_profile',
  'empire_thread',
  'empire_trade_list',
  'empire_wallstreet',
  'korl_week_stats',
];

const GIVEN = { p_channel: 'plaza', p_after: 0, p_handle: '@p2', p_world: 0 };

/** Jobs that take less than so many milliseconds aren't told. */
const WORTH_TELLING = 3;

/** How long the database works on what is asked most, and on the city's jobs, once 2,000 players have lived there for months. */
export function bigCity() {
  return onBothDatabases(measure);
}

async function measure() {
  const city = await copyOfTheCity();
  const database = await city.open();
  const store = openStore(database);
  await store.atomic(fillCity);
  await database.pool.query('vacuum analyze');
  const session = await store.atomic(
    (call) => call.one<{ id: string; account: string }>`insert into sessions (account, refresh_token)
      select account, handle from players where handle = '@p1' returning id, account`,
  );
  const { page } = readSettings({});
  const known: Record<string, Procedure> = { ...procedures };
  for (const name of ASKED) {
    const transaction = known[name]?.readsOnly ? store.reading : store.atomic;
    const time = await usual(() => transaction(async (call) => known[name]?.run(call, GIVEN, page), session));
    console.log(`  ${name}: ${time.toFixed(1)} ms`);
  }
  for (const [name, job] of Object.entries(jobs)) {
    if (!('run' in job)) continue;
    const time = await usual(() => store.atomic(job.run));
    if (time > WORTH_TELLING) console.log(`  ${name}, every ${job.seconds} s: ${time.toFixed(1)} ms`);
  }
  await database.close();
  await city.remove();
}

/** The median of several times, after a first one that finds more to do. */
async function usual(work: () => Promise<unknown>) {
  await work();
  const times: number[] = [];
  for (let round = 0; round < 9; round++) times.push(await milliseconds(work));
  return times.sort((one, other) => one - other)[4] ?? 0;
}
