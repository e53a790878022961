import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { afterAll, expect, test } from 'vitest';
import { testServer } from '../testing/city.ts';

let failures = 0;

/** Stands in for GeckoTerminal, and returns what it was asked. */
const gecko = createServer(({ url, headers }, answer) => {
  if (url?.includes('moved')) answer.writeHead(302, { location: '/api/v2/search/pools' });
  if (url?.includes('failing-once') && !failures++) answer.writeHead(503);
  answer.end(JSON.stringify({ data: [url, headers.accept] }));
});
await new Promise<void>((ready) => gecko.listen(0, ready));
afterAll(() => gecko.close());

const { port } = gecko.address() as AddressInfo;
const connected = testServer({ GECKO_TERMINAL: `http://localhost:${port}` });
const alone = testServer();

function ask(server: typeof alone, path: string) {
  return server.fetch(`/functions/v1/mc-gt?p=${encodeURIComponent(path)}`);
}

test.each([
  ['/networks/avax/pools/0x1?include=dex&page=1', 200],
  ['/../v3/secrets', 400],
  ['/%2e%2e/%2e%2e/secrets', 400],
  ['/..\\..\\secrets', 400],
  ['.example/pools', 400],
  ['@example.com/api/v2/pools', 400],
  ['/moved', 502],
])('requests for market data: %s returns %i', async (path, status) => {
  const answer = await ask(connected, path);
  expect(answer.status).toBe(status);
  if (answer.ok) expect(await answer.json()).toEqual({ data: [`/api/v2${path}`, 'application/json'] });
});

test('a failed request is sent again, instead of answered from the cache', async () => {
  const status = async () => (await ask(connected, '/networks/avax/pools/failing-once')).status;
  expect([await status(), await status()]).toEqual([502, 200]);
});

test("without that service the city's own coins are traded", async () => {
  const found = await (await ask(alone, '/search/pools?query=korl')).json();
  const [{ id, relationships }] = found.data;
  const token = relationships.base_token.data.id.split('_')[1];
  expect((await (await ask(alone, `/networks/avax/tokens/${token}/pools?page=1`)).json()).data).toEqual([
    expect.objectContaining({ id }),
  ]);
  const tokens = await (await ask(alone, `/networks/avax/tokens/multi/${token},0x1`)).json();
  expect(tokens.data).toEqual([
    expect.objectContaining({ attributes: expect.objectContaining({ symbol: 'KORL', address: token }) }),
  ]);
  expect((await ask(alone, `/networks/avax/pools/${id.split('_')[1]}`)).status).toBe(200);
  expect((await ask(alone, '/networks/avax/pools/0x1')).status).toBe(404);
});

test('limits excessive requests, but still answers from the cache', async () => {
  const found = [];
  for (let pool = 0; pool < 20; pool++)
    found.push((await ask(connected, `/networks/avax/pools/${pool}`)).status);
  expect(found.filter((status) => status === 200).length).toBeLessThanOrEqual(12);
  expect(found.at(-1)).toBe(429);
  // Recent answers come from the cache.
  expect((await ask(connected, '/networks/avax/pools/0')).status).toBe(200);
});
