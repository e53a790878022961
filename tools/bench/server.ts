import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { type RunningServer, startServer } from '../../backend/testing/running-server.ts';
import { cityOfTraders, type Trader } from '../../backend/testing/trials/kill-trial.ts';
import { onBothDatabases } from './databases.ts';
import { milliseconds, percentiles } from './times.ts';

const atOnce = 8;

/** The time to create a city, and to open it again. */
async function starts() {
  const dataDir = fs.mkdtempSync(path.join(os.tmpdir(), 'new-city-'));
  const open = async () => (await startServer({ DATA_DIR: dataDir, DATABASE_URL: '' })).end();
  const figures = { 'first start': await milliseconds(open), 'next start': await milliseconds(open) };
  fs.rmSync(dataDir, { recursive: true });
  return Object.fromEntries(Object.entries(figures).map(([name, time]) => [name, `${time.toFixed()} ms`]));
}

/** The requests of a page start: all views in full, then calls of a player, 80 in total. */
async function onePageStart({ address, ask }: RunningServer, { token }: Trader) {
  const calls = fs.readdirSync('backend/views').map((file) => async () => {
    const answer = await fetch(`${address}/rest/v1/${file.replace('.sql', '')}?select=*`);
    if (!answer.ok) throw new Error(await answer.text());
    await answer.arrayBuffer();
  });
  while (calls.length < 80) calls.push(() => ask('/rest/v1/rpc/empire_me', {}, token));
  const left = calls.values();
  async function work() {
    for (const call of left) await call();
  }
  return milliseconds(() => Promise.all(Array.from({ length: atOnce }, work)));
}

/** Page starts of several visitors, with pauses so that the cache has expired. */
async function pageStarts(server: RunningServer, trader: Trader) {
  const times: number[] = [];
  for (let visitor = 0; visitor < 9; visitor++) {
    times.push(await onePageStart(server, trader));
    await new Promise((later) => setTimeout(later, 1100));
  }
  return percentiles(times);
}

/** The response times while eight players are busy. */
async function calls() {
  const { city, traders } = await cityOfTraders(atOnce);
  const server = await startServer(city.settings);
  const rpc = (name: string, { token, plot }: Trader) => server.ask(`/rest/v1/rpc/${name}`, plot, token);

  /** All players make the same calls a hundred times, one after the other. */
  async function everybody(...names: string[]) {
    const times: number[] = [];
    async function play(trader: Trader) {
      for (let round = 0; round < 100; round++)
        for (const name of names) times.push(await milliseconds(() => rpc(name, trader)));
    }
    await Promise.all(traders.map(play));
    return percentiles(times);
  }

  await everybody('empire_me');
  const figures = {
    'a look at one’s empire': await everybody('empire_me'),
    'a plot bought or sold': await everybody('empire_buy_land', 'empire_sell_land'),
    'the 80 calls of a page start': await pageStarts(server, traders[0] as Trader),
  };
  await server.end();
  await city.remove();
  return figures;
}

function print(figures: Record<string, string>) {
  for (const [name, figure] of Object.entries(figures)) console.log(`  ${name}: ${figure}`);
}

/** The server with a new city, on the embedded database and on a PostgreSQL server. */
export async function server() {
  print(await starts());
  await onBothDatabases(async () => print(await calls()));
}
