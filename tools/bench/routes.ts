import type { OutgoingHttpHeaders } from 'node:http';
import { setTimeout as pause } from 'node:timers/promises';
import { Worker } from 'node:worker_threads';
import { openCity } from '../../backend/server.ts';
import { copyOfTheCity } from '../../backend/testing/founded-city.ts';
import { requestFor } from '../../backend/testing/routes.ts';
import { type RunningServer, startServer } from '../../backend/testing/running-server.ts';
import { LOGO_SIZE } from '../../records/clans/logo.ts';
import { readSettings } from '../../settings.ts';
import { onBothDatabases } from './databases.ts';
import { megabytesOf } from './listeners.ts';
import { milliseconds } from './times.ts';

const CONNECTIONS = 1000;
/** Per route. */
const SECONDS = Number(process.env.SECONDS ?? 5);
/** For some routes only: `ROUTES=/outside/ npm run bench routes`. */
const { ROUTES = '' } = process.env;
const NETWORK = { 'x-forwarded-for': '203.0.113.7' };

interface Question {
  method: string;
  path: string;
  body?: string | Buffer;
  headers?: OutgoingHttpHeaders;
}

/** The header of a picture with these sides, in a file of this size. */
function picture(sides: number, size: number) {
  const file = Buffer.alloc(size);
  file.write('\x89PNG\r\n\x1a\n\0\0\0\rIHDR', 'latin1');
  file.writeUInt32BE(sides, 16);
  file.writeUInt32BE(sides, 20);
  return file;
}

/** The most expensive requests that a visitor can send at present. */
function hardest(token: string): Record<string, Question> {
  const { sub } = JSON.parse(Buffer.from(token.split('.')[1] ?? '', 'base64url').toString());
  const headers = { authorization: `Bearer ${token}` };
  const wide = (values: number) => JSON.stringify({ any: Array(values).fill([]) });
  const chain = (method: string, param: unknown) => ({
    ...{ method: 'POST', path: '/outside/chain', body: JSON.stringify({ method, params: [param] }) },
  });
  const board = { method: 'POST', path: '/rest/v1/rpc/empire_jobs' };
  const logo = `clanlogos/c/${sub}/large.png`;
  return {
    'a body of many values': { ...board, body: wide(60_000) },
    'a larger one from an account': { ...board, body: wide(600_000), headers },
    'a question to the chain without an end': chain('eth_call', { data: '0x5b600056' }),
    'such a question from an account': { ...chain('eth_call', { data: '0x5b600056' }), headers },
    'a large transaction': chain('eth_sendRawTransaction', `0x${'ab'.repeat(90_000)}`),
    'a picture to store': {
      ...{ method: 'POST', path: `/storage/v1/object/${logo}`, body: picture(LOGO_SIZE, 300_000), headers },
    },
    'a picture that is none': {
      ...{ method: 'POST', path: `/storage/v1/object/${logo}`, body: picture(60_000, 1_990_000), headers },
    },
    'that picture': { method: 'GET', path: `/storage/v1/object/public/${logo}` },
    'a large file': { method: 'GET', path: '/vobblehall/zezo/atlas-day-1.webp' },
  };
}

async function routesOfACity() {
  const copy = await copyOfTheCity();
  const { page, server } = readSettings({ ...process.env, ...copy.settings });
  const city = await openCity(page, server, () => '');
  await city.disconnectPages();
  await city.close();
  await copy.remove();
  return Object.keys(city.routes);
}

/** A player's longest response time while a visitor floods each route, and the growth of the server's memory. */
export function routes() {
  return onBothDatabases(async () => {
    const all = (await routesOfACity()).map((route) => [route, requestFor(route)] as const);
    const copy = await copyOfTheCity();
    const server = await startServer(copy.settings);
    const { access_token: player } = await server.join('@Anna');
    const { access_token: greedy } = await server.join('@Greedy');
    console.log(`  nobody else: ${await besides(server, player, pause(1000 * SECONDS))}`);
    for (const [name, question] of Object.entries({ ...hardest(greedy), ...Object.fromEntries(all) }))
      if (name.includes(ROUTES))
        console.log(`  ${name}: ${await besides(server, player, flood(server, question))}`);
    await server.end();
    await copy.remove();
  });
}

/** Repeats a request over all connections. Runs in a worker, so that it doesn't delay the player's measurements. */
function flood({ address }: RunningServer, { headers, ...question }: Question) {
  const request = { ...question, headers: { 'content-type': 'application/json', ...NETWORK, ...headers } };
  const workerData = { address, asked: request, connections: CONNECTIONS, time: 1000 * SECONDS };
  const visitor = new Worker(`(${askWithoutEnd})()`, { eval: true, workerData });
  return new Promise((ended) => visitor.once('exit', ended));
}

/** Runs in a thread of its own, so it can't use anything from this file. */
async function askWithoutEnd() {
  const { request, Agent } = await import('node:http');
  const { workerData } = await import('node:worker_threads');
  const { address, asked, connections, time } = workerData;
  const agent = new Agent({ keepAlive: true, maxSockets: connections });
  const ask = () =>
    new Promise<void>((done) => {
      const asking = request(address + asked.path, { agent, ...asked }, (answer) => {
        answer.resume().once('close', done);
      });
      asking.once('error', () => done()).end(asked.body ?? '');
    });
  setTimeout(() => process.exit(), time);
  for (let connection = 0; connection < connections; connection++)
    void (async () => {
      for (;;) await ask();
    })();
}

/** Measures the longest response time and the highest memory until `meanwhile` ends. */
async function besides(server: RunningServer, token: string, meanwhile: Promise<unknown>) {
  const before = megabytesOf(server);
  let isOver = false;
  let wait = 0;
  let memory = before;
  meanwhile.finally(() => {
    isOver = true;
  });
  while (!isOver) {
    const took = await milliseconds(() => server.ask('/rest/v1/rpc/empire_me', {}, token));
    wait = Math.max(wait, took);
    memory = Math.max(memory, megabytesOf(server));
    await pause(20);
  }
  return `at most ${wait.toFixed()} ms, ${(memory - before).toFixed()} MB more`;
}
