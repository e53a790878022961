import { beforeEach, expect, test, vi } from 'vitest';

const city = 'http://city.test/rest/v1';
const write = { method: 'POST', body: '{}' };

/** Requests that have reached the network, with functions to answer them. */
let sent: { address: string; answer(body: string, init?: ResponseInit): void; fail(): void }[];

beforeEach(async () => {
  vi.useFakeTimers();
  vi.resetModules();
  globalThis.__sbq = undefined;
  globalThis.korlWrites = undefined;
  sent = [];
  vi.stubGlobal('fetch', (address: string) => {
    return new Promise<Response>((resolve, reject) => {
      sent.push({
        address,
        answer: (body, init) => resolve(new Response(body, init)),
        fail: () => reject(new TypeError('no network')),
      });
    });
  });
  await import('./request-queue.ts');
});

/** Reads a path. The answer is `text` if the request reaches the network, else the cached one. */
async function read(text: string, path = 'plots') {
  const before = sent.length;
  const answer = fetch(`${city}/${path}`);
  sent[before]?.answer(text);
  return (await answer).text();
}

test('eight calls are in flight, the others follow in their order', async () => {
  for (let call = 0; call < 20; call++) fetch(`${city}/rpc/step${call}`, write).catch(() => {});
  fetch('http://city.test/auth/v1/logout', write);
  fetch('http://city.test.elsewhere/rest/v1/x');
  await vi.advanceTimersByTimeAsync(0);
  expect(sent).toHaveLength(10);
  sent[3]?.answer('');
  sent[0]?.fail();
  await vi.advanceTimersByTimeAsync(0);
  expect(sent.slice(10).map(({ address }) => address)).toEqual([`${city}/rpc/step8`, `${city}/rpc/step9`]);
});

test('identical reads share one answer for two seconds', async () => {
  const both = [fetch(`${city}/plots`), fetch(`${city}/plots`)];
  const other = fetch(`${city}/plots`, { headers: { apikey: 'other' } });
  expect(sent).toHaveLength(2);
  sent[0]?.answer('one');
  sent[1]?.answer('two');
  expect(await Promise.all([...both, other].map(async (answer) => (await answer).text()))).toEqual([
    'one',
    'one',
    'two',
  ]);
  vi.advanceTimersByTime(1500);
  expect(await read('later')).toBe('one');
  vi.advanceTimersByTime(1000);
  expect(await read('later')).toBe('later');
});

test("a refused read isn't cached", async () => {
  const refused = fetch(`${city}/plots`);
  sent[0]?.answer('no', { status: 500 });
  expect((await refused).status).toBe(500);
  expect(await read('there again')).toBe('there again');
});

test('reads after a write see its changes', async () => {
  expect(await read('free', 'remembered')).toBe('free');
  const underway = fetch(`${city}/underway`);
  const buying = fetch(`${city}/rpc/buy`, write);
  sent[2]?.answer('');
  await buying;
  const joined = read('mine', 'underway');
  sent[1]?.answer('free');
  await underway;
  expect(await joined).toBe('mine');
  expect(await read('later', 'underway')).toBe('mine');
  expect(await read('mine', 'remembered')).toBe('mine');
});

test('procedures that only read keep the cache', async () => {
  expect(await read('city')).toBe('city');
  const asking = fetch(`${city}/rpc/empire_me`, write);
  sent[1]?.answer('{}', { headers: { 'x-reads': '1' } });
  await asking;
  expect(await read('asked again')).toBe('city');
});

test("counts writes that don't report their changes", async () => {
  for (const headers of [{}, { 'x-changes': 'plots' }, { 'x-reads': '1' }, {}]) {
    const writing = fetch(`${city}/rpc/buy`, write);
    sent.at(-1)?.answer('', { headers: headers as HeadersInit });
    await writing;
  }
  expect(globalThis.korlWrites).toBe(2);
});
