import { expect, test } from 'vitest';
import { testServer } from '../testing/city.ts';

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

test('a stream begins with how things stand, for everybody or for the player who asks', async () => {
  const guest = await listen('empire_items,purse,players,nobody:knows');
  expect(await guest.firstWords()).toMatch(/^retry: \d+\ndata: {"empire_items":"[\w-]+"}\n\n$/);
  const { access_token } = await server.running.join('@anna');
  const player = await listen('purse', access_token);
  expect(await player.firstWords()).toMatch(/"purse":"-?\d+"/);
  for (const { close } of [guest, player]) close();
  expect((await listen('purse', 'no token')).status).toBe(401);
  expect((await server.fetch('/news/v1/stream', { method: 'HEAD' })).status).toBe(404);
});

test('an address has room for so many streams of strangers, beside those of players', async () => {
  const streams = await Promise.all(Array.from({ length: 100 }, () => listen('empire_items')));
  expect((await listen('empire_items')).status).toBe(429);
  const { access_token } = await server.running.join('@ben');
  const player = await listen('empire_items', access_token);
  expect(player.status).toBe(200);
  streams.pop()?.close();
  await expect.poll(async () => (await listen('empire_items')).status).toBe(200);
  for (const { close } of [...streams, player]) close();
});
