import net from 'node:net';
import { expect, test } from 'vitest';
import { testServer } from '../testing/city.ts';
import { newsRoutes } from './event-stream.ts';

const server = testServer();

async function listen(names: string, token?: string) {
  const closing = new AbortController();
  const headers: HeadersInit = token ? { authorization: `Bearer ${token}` } : {};
  const answer = await server.fetch(`/news/v1/stream?names=${names}`, { headers, signal: closing.signal });
  return {
    status: answer.status,
    close: () => closing.abort(),
    async firstWords() {
      const reader = answer.body?.getReader();
      return new TextDecoder().decode((await reader?.read())?.value);
    },
  };
}

test("a stream starts with the current state, public or the player's own", async () => {
  const guest = await listen('empire_items,purse,players,nobody:knows');
  expect(await guest.firstWords()).toMatch(/^retry: \d+\ndata: {"empire_items":"[\w-]+"}\n\n$/);
  const { access_token } = await server.running.join('@anna');
  const player = await listen('purse', access_token);
  expect(await player.firstWords()).toMatch(/"purse":"-?\d+"/);
  for (const { close } of [guest, player]) close();
  expect((await listen('purse', 'no token')).status).toBe(401);
  expect((await server.fetch('/news/v1/stream', { method: 'HEAD' })).status).toBe(404);
});

test('tells proxies not to compress the stream', async () => {
  const { headers, body } = await server.fetch('/news/v1/stream?names=empire_items');
  expect(headers.get('cache-control')).toContain('no-transform');
  expect(headers.get('content-encoding')).toBe('identity');
  await body?.cancel();
});

test("limits guests' streams per address, but not players'", async () => {
  const streams = await Promise.all(Array.from({ length: 100 }, () => listen('empire_items')));
  expect((await listen('empire_items')).status).toBe(429);
  const { access_token } = await server.running.join('@ben');
  const player = await listen('empire_items', access_token);
  expect(player.status).toBe(200);
  streams.pop()?.close();
  await expect.poll(async () => (await listen('empire_items')).status).toBe(200);
  for (const { close } of [...streams, player]) close();
});

test("requests of one connection don't stop others' streams", async () => {
  const { port } = new URL(server.running.address);
  const connection = net.connect(Number(port), 'localhost');
  const isOver = new Promise((over) => connection.once('close', over));
  connection.resume().on('error', () => {});
  connection.write('GET /news/v1/stream?names=talk:%00 HTTP/1.1\r\nHost: city\r\n\r\n'.repeat(120));
  await isOver;
  const guest = await listen('empire_items');
  expect(await guest.firstWords()).toContain('empire_items');
  guest.close();
});

test('limits streams per home, and reserves some for players', async () => {
  const nothing = {
    join() {},
    leave() {},
    async keyOf() {},
    session: async (account?: string) => account && { account },
  };
  const route = newsRoutes({ news: nothing, sources: nothing, tokens: nothing } as never)[
    'GET /news/v1/stream'
  ];
  const address = new URL('http://city/news/v1/stream');
  const open = async (from: string, authorization?: string) => {
    const answer = await route?.({ method: 'GET', address, from, headers: { authorization } } as never);
    answer?.live?.({ socket: {}, once() {}, write() {} } as never);
  };
  /** Returns how many streams can be opened from 100 neighbouring networks. */
  async function openFrom(home: number) {
    let opened = 0;
    for (let network = 0; network < 100; network++)
      for (let stream = 0; stream < 100; stream++)
        await open(`2001:db8:${home}:${network.toString(16)}00/56`).then(
          () => opened++,
          () => {},
        );
    return opened;
  }
  expect(await openFrom(1)).toBe(500);
  for (let home = 2; home < 20; home++) await openFrom(home);
  await expect(open('198.51.100.1')).rejects.toThrow('too_many_streams');
  await open('198.51.100.1', 'a player');
});
