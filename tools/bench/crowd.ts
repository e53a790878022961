import { cityOfTraders, type Trader } from '../../backend/testing/kill-trial.ts';
import { type RunningServer, startServer } from '../../backend/testing/running-server.ts';
import { milliseconds, spread } from './times.ts';

const PLAYERS = 200;
/** For a first look: `SECONDS=20 npm run bench crowd`. */
const SECONDS = Number(process.env.SECONDS ?? 180);

type Act = (server: RunningServer, trader: Trader) => Promise<unknown>;

/** What a player's page asks for within ten seconds, of which one is something that they do. */
const ACTS: [name: string, act: Act][] = [
  ['a plot bought, sold or refused', trade],
  ['the map', ({ address }) => read(`${address}/rest/v1/empire_map?select=*`)],
  ['one’s empire', asking('empire_me')],
  ['the chat', asking('empire_chat_list', { p_channel: 'plaza', p_after: 0 })],
  ['the inbox', asking('empire_inbox')],
  ['who is online', asking('empire_online')],
  ['talk on the map', asking('empire_chat_list', { p_channel: 'm0', p_after: 0 })],
  ['the board', ({ address }) => read(`${address}/rest/v1/empire_board?select=*`)],
  ['being here', asking('empire_ping', { p_world: 0 })],
  ['the inbox', asking('empire_inbox')],
];

/** How long so many players wait for their answers when each of them asks something every second. */
export async function crowd() {
  console.log('Embedded database');
  await measure();
  const { TEST_DATABASE_SERVER } = process.env;
  if (!TEST_DATABASE_SERVER) return;
  process.env.DATABASE_SERVER = TEST_DATABASE_SERVER;
  console.log('PostgreSQL server');
  await measure();
  delete process.env.DATABASE_SERVER;
}

async function measure() {
  const { city, traders } = await cityOfTraders(PLAYERS);
  const server = await startServer(city.settings);
  const times: Record<string, number[]> = {};
  const end = performance.now() + SECONDS * 1000;
  await Promise.all(traders.map((trader, index) => play(server, trader, { first: index, end, times })));
  const all = Object.values(times).flat();
  for (const [name, list] of Object.entries({ ...times, 'all of it': all }))
    console.log(`  ${name}: ${spread(list)}, at most ${Math.max(...list).toFixed()} ms`);
  console.log(`  ${(all.length / SECONDS).toFixed()} answers a second`);
  await server.end();
  await city.remove();
}

interface Play {
  /** Which act this player begins with. */
  first: number;
  end: number;
  times: Record<string, number[]>;
}

async function play(server: RunningServer, trader: Trader, { first, end, times }: Play) {
  await until(performance.now() + Math.random() * 1000);
  for (let count = first; performance.now() < end; count++) {
    const next = performance.now() + 1000;
    const [name, act] = ACTS[count % ACTS.length] as [string, Act];
    times[name] ??= [];
    times[name].push(await milliseconds(() => act(server, trader)));
    await until(next);
  }
}

function until(moment: number) {
  return new Promise((done) => setTimeout(done, Math.max(0, moment - performance.now())));
}

function asking(name: string, args = {}): Act {
  return (server, { token }) => server.ask(`/rest/v1/rpc/${name}`, args, token);
}

async function read(address: string) {
  const answer = await fetch(address);
  if (!answer.ok) throw new Error(await answer.text());
  await answer.arrayBuffer();
}

/** Of those who want the same plot, one gets it. */
async function trade(server: RunningServer, trader: Trader) {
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
