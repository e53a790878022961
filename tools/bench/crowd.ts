import { setTimeout as pause } from 'node:timers/promises';
import type { CityCopy } from '../../backend/testing/founded-city.ts';
import { newNetwork, type RunningServer, startServer } from '../../backend/testing/running-server.ts';
import { cityOfTraders, type Trader } from '../../backend/testing/trials/kill-trial.ts';
import { onBothDatabases } from './databases.ts';
import { listen } from './stream.ts';
import { milliseconds, percentiles } from './times.ts';

const PLAYERS = 200;
/** For a quick run: `SECONDS=20 npm run bench crowd`. */
const SECONDS = Number(process.env.SECONDS ?? 180);
/** The minimum time between two requests of a page for changes, in milliseconds. */
const PACE = 3000;
/** The player acts every third time. */
const TURNS = 3;

interface Page {
  server: RunningServer;
  trader: Trader;
  /** An address of its own, as visitors in one network share a limit. */
  home: Record<string, string>;
  /** The ETag of the page's current map. */
  map: string;
}

type Act = (page: Page) => Promise<unknown>;

/** Requests that a page sends when the server reports a change. */
const ASKED: Record<string, [name: string, act: Act]> = {
  empire_map: ['the map', readMap],
  empire_board: [
    'the board',
    ({ server, home }) => read(`${server.address}/rest/v1/empire_board?select=*&limit=200`, home),
  ],
  purse: ['one’s empire', ({ server, trader }) => server.ask('/rest/v1/rpc/empire_me', {}, trader.token)],
};

/** The response time while all players act and see each other's changes. */
export function crowd() {
  return onBothDatabases(measure);
}

async function measure() {
  const { city, traders } = await cityOfTraders(PLAYERS);
  await playTogether(city, traders);
  await city.remove();
}

/** Prints the response times in this copy of the city. */
export async function playTogether(city: CityCopy, traders: Trader[]) {
  const server = await startServer(city.settings);
  const times: Record<string, number[]> = {};
  const end = performance.now() + SECONDS * 1000;
  await Promise.all(
    traders.map((trader) => play({ server, trader, home: newNetwork(), map: '' }, end, times)),
  );
  const all = Object.values(times).flat();
  for (const [name, list] of Object.entries({ ...times, 'all of it': all }))
    console.log(`  ${name}: ${percentiles(list)}, at most ${Math.max(...list).toFixed()} ms`);
  console.log(`  ${(all.length / SECONDS).toFixed()} answers a second`);
  await server.end();
}

async function play(page: Page, end: number, times: Record<string, number[]>) {
  async function timed(name: string, act: Act) {
    times[name] ??= [];
    times[name].push(await milliseconds(() => act(page)));
  }

  await pause(Math.random() * PACE * TURNS);
  const reported = new Set<string>();
  const stream = await listen(page.server, page.trader, (names) => {
    for (const name of names) reported.add(name);
  });
  for (let turn = 0; performance.now() < end; turn++) {
    const next = performance.now() + PACE;
    if (turn % TURNS === 0) await timed('a plot bought, sold or refused', trade);
    const changed = Object.entries(ASKED).filter(([name]) => reported.has(name));
    reported.clear();
    await Promise.all(changed.map(([, [name, act]]) => timed(name, act)));
    await pause(Math.max(0, next - performance.now()));
  }
  stream.destroy();
}

async function read(address: string, headers: Record<string, string>) {
  const answer = await fetch(address, { headers });
  if (!answer.ok) throw new Error(await answer.text());
  await answer.arrayBuffer();
  return answer.headers;
}

/** Only downloads changes, if the last map isn't too old. */
async function readMap(page: Page) {
  const headers = await read(`${page.server.address}/rest/v1/empire_map?select=*`, {
    ...page.home,
    'x-since': page.map,
  });
  page.map = headers.get('x-mark') ?? headers.get('etag')?.replace(/^W\/|"/g, '') ?? '';
}

/** Fails if another player gets the plot first. */
async function trade({ server, trader }: Page) {
  const name = trader.owns ? 'empire_sell_land' : 'empire_buy_land';
  await server.ask(`/rest/v1/rpc/${name}`, trader.plot, trader.token).then(
    () => {
      trader.owns = !trader.owns;
    },
    (error: Error) => {
      if (/internal/.test(error.message)) throw error;
    },
  );
}
