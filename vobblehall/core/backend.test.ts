import { beforeEach, expect, test, vi } from 'vitest';
import type { SignIn } from '../shared/sign-in-record.ts';

const now = Date.parse('2026-03-10T12:00:00Z');

interface Sent {
  address: string;
  method: string;
  headers: Record<string, string>;
  body: unknown;
}

let sent: Sent[];
let answers: Record<string, Response | (() => Response | Promise<Response>)>;

beforeEach(() => {
  vi.useFakeTimers({ now });
  vi.resetModules();
  const device = new Map<string, string>();
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => device.get(key) ?? null,
    setItem: (key: string, value: string) => device.set(key, value),
    removeItem: (key: string) => device.delete(key),
  });
  sent = [];
  answers = {};
  vi.stubGlobal('fetch', async (address: string, { method = 'GET', headers, body }: RequestInit) => {
    const path = address.replace('http://city.test', '');
    sent.push({
      address: path,
      method,
      headers: headers as Record<string, string>,
      body: body && JSON.parse(String(body)),
    });
    const answer = Object.entries(answers).find(([start]) => path.startsWith(start))?.[1];
    return typeof answer === 'function' ? answer() : (answer ?? Response.json({}));
  });
});

type Call = (name: string, args?: object) => Promise<unknown>;

/** Loads the page's modules on a device where this player has signed in. */
async function page(signIn: Partial<SignIn> | null = null) {
  localStorage.setItem('korl-auth', JSON.stringify(signIn));
  const backend = await import('./backend.ts');
  return {
    ...backend,
    // The tests call made-up procedures.
    rpc: backend.rpc as Call,
    once: backend.once as Call,
    ...(await import('./player.ts')),
  };
}

function signedIn(secondsLeft: number): SignIn {
  return { at: 'old', rt: 'once', exp: now + secondsLeft * 1000, handle: '@ada', kind: 'x' };
}

const refresh = '/auth/v1/token?grant_type=refresh_token';
const bearers = () => sent.map(({ headers }) => headers.Authorization);

test('reads are anonymous, writes carry the player', async () => {
  const { get, rpc } = await page(signedIn(61));
  await get('plots?select=*');
  await rpc('buy', { p_x: 3 });
  await rpc('look');
  expect(sent).toEqual([
    {
      address: '/rest/v1/plots?select=*',
      method: 'GET',
      headers: { apikey: 'korl-public' },
      body: undefined,
    },
    {
      address: '/rest/v1/rpc/buy',
      method: 'POST',
      headers: { apikey: 'korl-public', 'Content-Type': 'application/json', Authorization: 'Bearer old' },
      body: { p_x: 3 },
    },
    expect.objectContaining({ body: {} }),
  ]);
});

test('two writes with an expiring token renew it once', async () => {
  const { rpc, verified } = await page(signedIn(60));
  answers[refresh] = Response.json({ access_token: 'new' });
  await Promise.all([rpc('buy'), rpc('build')]);
  expect(bearers()).toEqual([undefined, 'Bearer new', 'Bearer new']);
  expect(sent[0]?.body).toEqual({ refresh_token: 'once' });
  expect(verified()).toBe(true);
  expect(JSON.parse(localStorage.getItem('korl-auth') ?? '')).toEqual({
    ...signedIn(3600),
    at: 'new',
  });
});

test.each([
  ['the backend refuses to renew it', signedIn(0), new Response('{}', { status: 400 })],
  ['there is nothing to renew it with', { ...signedIn(0), rt: '' }, undefined],
])('a write is sent as a guest when %s', async (_, player, answer) => {
  const { rpc, verified, handle } = await page(player);
  if (answer) answers[refresh] = answer;
  await rpc('buy');
  expect(bearers().at(-1)).toBeUndefined();
  expect(verified()).toBe(false);
  expect(handle()).toBeNull();
  expect(localStorage.getItem('korl-auth')).toBeNull();
  expect(sent.some(({ address }) => address.endsWith('logout'))).toBe(false);
});

test('while the sign-in cannot be renewed, nothing is sent as a guest, and the next write retries', async () => {
  const { rpc, verified } = await page(signedIn(0));
  const noNetwork = () => {
    throw new TypeError('no network');
  };
  const stalled = Response.json({ error: 'too_slow' }, { status: 408 });
  for (const silence of [noNetwork, new Response('', { status: 502 }), stalled]) {
    answers[refresh] = silence;
    await expect(rpc('buy')).rejects.toThrow('could not connect');
  }
  expect(bearers()).toHaveLength(3);
  expect(verified()).toBe(true);
  answers[refresh] = Response.json({ access_token: 'new' });
  await rpc('build');
  expect(bearers().at(-1)).toBe('Bearer new');
});

test.each([
  ['with a lock that all tabs share', async (_: string, run: () => unknown) => run()],
  ['in a browser that refuses locks', () => Promise.reject(new DOMException('', 'SecurityError'))],
])('a failed renewal sends a single request %s', async (_, request) => {
  const { rpc } = await page(signedIn(0));
  vi.stubGlobal('navigator', { locks: { request } });
  answers[refresh] = () => new Response('', { status: 502 });
  await expect(rpc('buy')).rejects.toThrow('could not connect');
  vi.unstubAllGlobals();
  expect(sent.map(({ address }) => address)).toEqual([refresh]);
});

test('a tab uses the token that another tab has renewed', async () => {
  const { rpc } = await page(signedIn(0));
  localStorage.setItem('korl-auth', JSON.stringify({ ...signedIn(3600), at: 'theirs', rt: 'next' }));
  await rpc('buy');
  expect(bearers()).toEqual(['Bearer theirs']);
});

const others = JSON.stringify({ ...signedIn(3600), handle: '@ben' });

test.each([
  ['here', (signOut: () => void) => signOut(), null],
  ['in another tab', () => localStorage.removeItem('korl-auth'), null],
  [
    'in another tab, where another player has logged in',
    () => localStorage.setItem('korl-auth', others),
    others,
  ],
])('logging out while the token is being renewed is final: %s', async (_, leave, stored) => {
  for (const renewal of [Response.json({ access_token: 'new' }), new Response('{}', { status: 400 })]) {
    vi.resetModules();
    const { rpc, signOut, verified } = await page(signedIn(0));
    answers[refresh] = () => {
      leave(signOut);
      return renewal;
    };
    await rpc('buy');
    expect(bearers().at(-1)).toBeUndefined();
    expect(verified()).toBe(false);
    expect(localStorage.getItem('korl-auth')).toBe(stored);
  }
});

test('the server ends an expired sign-in, even after an offline period', async () => {
  const at = `.${btoa(JSON.stringify({ session: 'one' }))}.`;
  const { signOut } = await page({ ...signedIn(0), at });
  answers['/auth/v1/logout'] = () => breakOff();
  signOut();
  vi.resetModules();
  const { install } = await import('./logging-out.ts');
  install();
  answers['/auth/v1/logout'] = () => new Response(null, { status: 204 });
  await vi.advanceTimersByTimeAsync(100_000);
  expect(sent.map(({ body }) => body)).toEqual([{ session: 'one' }, { session: 'one' }, { session: 'one' }]);
  expect(sent.at(-1)?.headers.Authorization).toBeUndefined();
});

const notSignedIn = () => new Response('{"message":"not_signed_in"}', { status: 401 });

test.each([
  ['ended elsewhere', () => new Response('{}', { status: 400 }), false, 'not_signed_in'],
  ['out of reach', () => new Response('', { status: 502 }), true, 'could not connect'],
])('a refused write renews the sign-in, which is %s', async (_, renewal, staysSignedIn, failure) => {
  const { rpc, verified } = await page(signedIn(3600));
  answers['/rest/v1/rpc/buy'] = notSignedIn;
  answers[refresh] = renewal;
  await expect(rpc('buy')).rejects.toThrow(failure);
  expect(verified()).toBe(staysSignedIn);
});

test('a request refused with an old token is repeated with a new one', async () => {
  const { once, verified } = await page(signedIn(3600));
  answers['/rest/v1/rpc/buy'] = () => (bearers().at(-1) === 'Bearer new' ? Response.json(7) : notSignedIn());
  answers[refresh] = Response.json({ access_token: 'new' });
  expect(await once('buy')).toBe(7);
  expect(verified()).toBe(true);
});

test('answers and failures arrive as they were sent', async () => {
  const { get, send, rpc } = await page();
  answers['/rest/v1/missing'] = new Response('{"message":"no_view"}', { status: 404 });
  answers['/rest/v1/rpc/refused'] = new Response('{"message":"clan_full","error":"clan_full"}', {
    status: 400,
  });
  answers['/rest/v1/rpc/silent'] = new Response('', { status: 502 });
  answers['/rest/v1/rpc/words'] = new Response('done');
  answers['/rest/v1/row'] = new Response(null, { status: 201 });
  await expect(get('missing')).rejects.toThrow(/^404$/);
  await expect(rpc('refused')).rejects.toMatchObject({
    code: 'clan_full',
    message: '{"message":"clan_full","error":"clan_full"}',
  });
  await expect(rpc('silent')).rejects.toThrow(/^502$/);
  expect(await rpc('words')).toBe('done');
  expect(await send('row', {}, 'return=minimal')).toBeNull();
  expect(sent.at(-1)?.headers.Prefer).toMatch(/^return=minimal, once=\w+$/);
});

const away = (code: string, headers = {}) => Response.json({ error: code }, { status: 503, headers });
const breakOff = () => {
  throw new TypeError('Failed to fetch');
};

/** A body that arrives in parts, each after some seconds. The last one may never arrive. */
function slowly(parts: [text: string, seconds: number][], signal?: AbortSignal | null) {
  const body = new ReadableStream({
    async start(body) {
      signal?.addEventListener('abort', () => body.error(signal.reason));
      for (const [text, seconds] of parts) {
        await new Promise((done) => setTimeout(done, 1000 * seconds));
        if (!signal?.aborted) body.enqueue(new TextEncoder().encode(text));
      }
      if (!signal?.aborted) body.close();
    },
  });
  return new Response(body);
}

const never = (signal?: AbortSignal | null) =>
  new Promise<Response>((_, fail) => signal?.addEventListener('abort', () => fail(signal.reason)));
const inItsMiddle = async (signal?: AbortSignal | null) =>
  slowly(
    [
      ['{', 1],
      ['}', 100_000],
    ],
    signal,
  );

test.each([
  ['/rest/v1/plots', never, signedIn(3600)],
  ['/rest/v1/plots', inItsMiddle, signedIn(3600)],
  [refresh, never, signedIn(30)],
])('a hanging connection to %s ends with an error: %s', async (address, hang, signIn) => {
  const { get, rpc } = await page(signIn);
  const originalFetch = fetch;
  vi.stubGlobal('fetch', (url: string, options: RequestInit) =>
    url.endsWith(address) ? hang(options.signal) : originalFetch(url, options),
  );
  const response = address === refresh ? rpc('buy') : get('plots');
  const outcome = expect(response).rejects.toThrow();
  await vi.advanceTimersByTimeAsync(150_000);
  await outcome;
});

test('a slow network can deliver an answer late, and in pieces', async () => {
  const { get } = await page();
  vi.stubGlobal('fetch', async (_: string, { signal }: RequestInit) => {
    await new Promise((done) => setTimeout(done, 75_000));
    signal?.throwIfAborted();
    return slowly(
      [
        ['{', 75],
        ['}', 75],
      ],
      signal,
    );
  });
  const outcome = expect(get('plots')).resolves.toEqual({});
  await vi.advanceTimersByTimeAsync(230_000);
  await outcome;
});

test('requests are repeated while the server is unavailable', async () => {
  const { get, once } = await page();
  let tries = 0;
  const back = () => (++tries % 3 ? away('try_again', { 'retry-after': '1' }) : Response.json(tries));
  answers['/rest/v1/rpc/buy'] = back;
  answers['/rest/v1/plots'] = back;
  const answered = Promise.all([once('buy', { p_x: 3 }), get('plots?select=*')]);
  await vi.advanceTimersByTimeAsync(60_000);
  expect((await answered).length).toBe(2);
  expect(tries).toBeGreaterThan(2);
  expect(sent.some(({ method }) => method === 'PUT')).toBe(false);
});

test.each([
  ['the connection', breakOff],
  ['the database', () => away('maybe_done')],
  ['a proxy', () => new Response('Bad gateway', { status: 502 })],
  ['a connection that hung', () => new Promise<never>((_, fail) => setTimeout(fail, 120_000))],
])('after an answer was lost by %s, repeats the request with the same id', async (_, lose) => {
  const { once } = await page();
  let tries = 0;
  answers['/rest/v1/rpc/pay'] = () => [lose, breakOff][tries++]?.() ?? Response.json('paid');
  const paying = once('pay', { p_amount: 5 });
  await vi.advanceTimersByTimeAsync(130_000);
  expect(await paying).toBe('paid');
  expect(sent.map(({ method }) => method)).toEqual(['POST', 'PUT', 'PUT']);
  expect(new Set(sent.map(({ headers }) => headers.Prefer)).size).toBe(1);
});

test.each([
  ['done once', () => Response.json({ access_token: 'new' }), () => expect.objectContaining({ paid: 10 })],
  ['reported as perhaps done', breakOff, () => expect.objectContaining({ code: 'maybe_done' })],
])('a payment while the token expires is %s', async (_, renewal, ends) => {
  const { once } = await page(signedIn(3600));
  answers[refresh] = renewal;
  let tries = 0;
  answers['/rest/v1/rpc/pay'] = () => {
    if (!tries++) return breakOff();
    return bearers().at(-1) === 'Bearer new' ? Response.json({ paid: 10 }) : notSignedIn();
  };
  const paying = once('pay').catch((failure) => failure);
  await vi.advanceTimersByTimeAsync(60_000);
  expect(await paying).toEqual(ends());
  const ids = sent.filter(({ address }) => address.endsWith('pay')).map(({ headers }) => headers.Prefer);
  expect(new Set(ids).size).toBe(1);
});

test.each([
  ['the connection stays lost', breakOff],
  ['a server of the previous version refuses the retry', () => new Response('', { status: 404 })],
])('asks the player to check the result if %s', async (_, retry) => {
  const { once } = await page();
  let tries = 0;
  answers['/rest/v1/rpc/pay'] = () => (tries++ ? retry() : breakOff());
  const outcome = expect(once('pay')).rejects.toMatchObject({ code: 'maybe_done' });
  await vi.advanceTimersByTimeAsync(60_000);
  await outcome;
});

test('fails at once without a network', async () => {
  vi.stubGlobal('navigator', { onLine: false });
  const { once } = await page();
  answers['/rest/v1/rpc/pay'] = breakOff;
  await expect(once('pay')).rejects.toThrow('Failed to fetch');
  vi.unstubAllGlobals();
});

test("doesn't start a pending action a second time", async () => {
  const { once } = await page();
  answers['/rest/v1/rpc/pay'] = () => Response.json('paid');
  expect(await Promise.all([once('pay', { p_x: 1 }), once('pay', { p_x: 1 })])).toEqual(['paid', 'paid']);
  expect(sent).toHaveLength(1);
  await Promise.all([once('pay', { p_x: 1 }), once('pay', { p_x: 2 })]);
  expect(sent).toHaveLength(3);
});
