import fs from 'node:fs';
import http from 'node:http';
import { setTimeout as pause } from 'node:timers/promises';
import { createTokens } from '../../backend/accounts/tokens.ts';
import { openStore } from '../../backend/store.ts';
import { copyOfTheCity } from '../../backend/testing/founded-city.ts';
import { newNetwork, startServer } from '../../backend/testing/running-server.ts';
import { onBothDatabases } from './databases.ts';
import { milliseconds } from './times.ts';
import { letAYearPass } from './year.ts';

const PLAYERS = 100;
const GUESTS = 10;
const SECONDS = Number(process.env.SECONDS ?? 30);
const SIGNING_KEY = 'known to whoever measures this city';

/** Calls of each player, one per second in turns. */
const CALLS: [name: string, args?: object][] = [
  ['empire_me'],
  ['empire_ping', { p_world: 0 }],
  ['empire_online', { p_world: 0 }],
  ['empire_collect'],
  ['empire_level_info'],
];

/** The heaviest public requests: all columns of every view, also repeated many times. */
const QUESTIONS = fs
  .readdirSync('backend/views')
  .flatMap((file) =>
    ['*', Array(90).fill('*').join()].map((all) => `${file.replace('.sql', '')}?select=${all}`),
  );

/** The response time for players in a large city, alone and while ten guests send requests without a pause. */
export function guests() {
  return onBothDatabases(async () => {
    const city = await copyOfTheCity();
    const database = await city.open();
    const store = openStore(database);
    await letAYearPass(database, 2000);
    const accounts = await store.reading(
      (call) => call.all<{
        account: string;
      }>`select account from players where handle like '@p%' and account is not null
        order by id limit ${PLAYERS}`,
    );
    const { start } = createTokens(store, SIGNING_KEY);
    const tokens: string[] = [];
    for (const { account } of accounts) tokens.push((await start(account)).access_token);
    await database.close();
    const server = await startServer({ ...city.settings, SIGNING_KEY });
    await measureWithGuests(server.address, tokens);
    await server.end();
    await city.remove();
  });
}

/** Prints the response times for players with and without guests, and the requests that guests get answered. */
export async function measureWithGuests(address: string, tokens: string[]) {
  await playing(address, tokens, 5);
  console.log(`  ${tokens.length} players: ${await playing(address, tokens, SECONDS)}`);
  let isOver = false;
  let answers = 0;
  async function ask() {
    const headers = { ...newNetwork(), 'cache-control': 'no-cache', 'accept-encoding': 'gzip' };
    for (let turn = Math.floor(Math.random() * QUESTIONS.length); !isOver; turn++) {
      await take(`${address}/rest/v1/${QUESTIONS[turn % QUESTIONS.length]}`, headers);
      answers++;
    }
  }
  const asking = Promise.all(Array.from({ length: GUESTS }, ask));
  const [players, visit] = await Promise.all([playing(address, tokens, SECONDS), firstVisits(address)]);
  isOver = true;
  await asking;
  console.log(`  the same beside ${GUESTS} guests: ${players}`);
  console.log(
    `  who get ${(answers / SECONDS).toFixed()} answers a second; the map comes to others after ${visit}`,
  );
}

/** Discards the answer without unpacking it, to save time for measuring the players. */
function take(address: string, headers: http.OutgoingHttpHeaders) {
  return new Promise<void>((done, failed) => {
    http.get(address, { headers }, (answer) => answer.resume().once('end', done)).once('error', failed);
  });
}

/** Each player calls once a second, or when the last answer has arrived. */
async function playing(address: string, tokens: string[], seconds: number) {
  const times: number[] = [];
  const end = performance.now() + 1000 * seconds;
  async function play(token: string, index: number) {
    const headers = { 'content-type': 'application/json', authorization: `Bearer ${token}`, ...newNetwork() };
    await pause(Math.random() * 1000);
    for (let turn = index; performance.now() < end; turn++) {
      const next = performance.now() + 1000;
      const [name, args = {}] = CALLS[turn % CALLS.length] ?? ['empire_me'];
      const took = await milliseconds(async () => {
        const options = { method: 'POST', headers, body: JSON.stringify(args) };
        const answer = await fetch(`${address}/rest/v1/rpc/${name}`, options);
        const text = await answer.text();
        if (answer.status >= 500) throw new Error(text);
      });
      times.push(took);
      await pause(Math.max(0, next - performance.now()));
    }
  }
  await Promise.all(tokens.map(play));
  return figuresOf(times);
}

/** Newcomers who load the map, one after the other. */
async function firstVisits(address: string) {
  const times: number[] = [];
  for (let visitor = 0; visitor < SECONDS / 2; visitor++) {
    const headers = newNetwork();
    times.push(
      await milliseconds(async () =>
        (await fetch(`${address}/rest/v1/empire_map?select=*`, { headers })).text(),
      ),
    );
    await pause(1000);
  }
  return figuresOf(times);
}

function figuresOf(times: number[]) {
  times.sort((one, other) => one - other);
  const [median, most, last] = [0.5, 0.95, 1].map((share) =>
    times[Math.min(times.length - 1, Math.floor(times.length * share))]?.toFixed(),
  );
  return `${median} ms (95th percentile ${most} ms, at most ${last} ms)`;
}
