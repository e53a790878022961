import { setTimeout as pause } from 'node:timers/promises';
import { openStore } from '../../backend/store.ts';
import { copyOfTheCity } from '../../backend/testing/founded-city.ts';
import { startServer } from '../../backend/testing/running-server.ts';
import { JOB_KEYS } from '../../records/agents/work.ts';
import { milliseconds, percentiles } from './times.ts';

const AGENTS = 5_000;
const OWNERS = 1_700;
/** Ends before the city's other jobs begin, which is after a minute. */
const SECONDS = 50;

type City = Awaited<ReturnType<typeof copyOfTheCity>>;

/** The response time for players while thousands of agents work. */
export async function agents() {
  const city = await copyOfTheCity();
  await fillMarket(city);
  const server = await startServer(city.settings);
  const { access_token: token } = await server.join('@Ada');
  const [answers, looks]: number[][] = [[], []];
  const end = performance.now() + SECONDS * 1000;
  while (performance.now() < end) {
    answers?.push(await milliseconds(() => server.ask('/rest/v1/rpc/empire_level_info', {}, token)));
    if (Math.random() < 0.05)
      looks?.push(await milliseconds(() => server.ask('/rest/v1/rpc/agent_zezo_public', {}, token)));
    await pause(5);
  }
  await server.end();
  console.log(`  ${await turnsTaken(city)} of ${AGENTS} agents took their turn in ${SECONDS} s`);
  console.log(
    `  an answer meanwhile: ${percentiles(answers ?? [])}, at most ${answers?.at(-1)?.toFixed()} ms`,
  );
  console.log(`  a look at the market: ${percentiles(looks ?? [])}`);
  await city.remove();
}

export async function fillMarket(city: City) {
  const database = await city.open();
  await openStore(database).atomic(async (call) => {
    const owners = await call.all<{ id: string }>`insert into players (handle, created_at, device)
      select '@Owner' || number, ${call.now}, 'phone ' || number from generate_series(1, ${OWNERS}) number returning id`;
    const jobs = JOB_KEYS.filter((job) => job !== 'trader');
    const rows = Array.from({ length: AGENTS }, (_, index) => ({
      key: `agent ${index}`,
      owner: owners[index % OWNERS]?.id,
      name: `Agent ${index}`,
      emoji: '🤖',
      color: '#3ad1a0',
      status: 'live',
      made_at: call.now,
    }));
    await call.insert('agents', rows);
    await call.all`insert into agent_jobs (agent, job, active, markup, given, cash, stock, week, since, due_at)
      select id, (${jobs}::text[])[1 + id % ${jobs.length}::int], true, 1, 1000, 1000, '{}', '2020-01-06', ${call.now}, ${call.now}
      from agents where key like 'agent %'`;
  });
  await database.close();
}

async function turnsTaken(city: City) {
  const database = await city.open();
  const found = await openStore(database).atomic(
    (call) => call.one<{ count: number }>`select count(*) from agent_jobs join agents on id = agent
      where key like 'agent %' and due_at > since`,
  );
  await database.close();
  return found?.count;
}
