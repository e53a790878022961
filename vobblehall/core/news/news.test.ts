import { afterEach, beforeEach, expect, test, vi } from 'vitest';

const now = Date.parse('2026-03-10T12:00:00Z');
let page: EventTarget & { hidden: boolean };

let streams: Stream[];
let requests: string[];
let answers: Record<string, string>;
/** The `x-since` header of the last request. */
let since: string | null;

interface Stream {
  names: string | null;
  tell(marks: object): void;
  cut(): void;
  isClosed: boolean;
}

/** Answers a request. The content of a view is also its version. Every call changes the plots. */
function answer(path: string, headers?: HeadersInit) {
  const view = /\/rest\/v1\/(\w+)/.exec(path)?.[1] ?? '';
  requests.push(path.replace(/^.*\/v1\//, ''));
  if (view === 'rpc') return Response.json({}, { headers: { 'x-changes': 'plots' } });
  const now = answers[view] ?? '';
  const before = new Headers(headers).get('x-since');
  since = before;
  if (view !== 'map' || !before)
    return new Response(JSON.stringify([now]), { headers: { etag: `"${now}"` } });
  const changes = { gone: [JSON.stringify(before)], come: [JSON.stringify(now)] };
  return Response.json(changes, { headers: { 'x-mark': now } });
}

function openStream(address: string, signal: AbortSignal) {
  const { readable, writable } = new TransformStream<Uint8Array, Uint8Array>();
  const writer = writable.getWriter();
  const stream: Stream = {
    names: new URL(address).searchParams.get('names'),
    tell: (marks) => void writer.write(new TextEncoder().encode(`data: ${JSON.stringify(marks)}\n\n`)),
    cut: () => void writer.close(),
    isClosed: false,
  };
  signal.addEventListener('abort', () => {
    stream.isClosed = true;
    writer.abort().catch(() => {});
  });
  streams.push(stream);
  return new Response(readable);
}

beforeEach(() => {
  vi.useFakeTimers({ now });
  vi.resetModules();
  [streams, requests, answers] = [[], [], { plots: 'a', board: 'b' }];
  page = Object.assign(new EventTarget(), { hidden: false });
  vi.stubGlobal('document', page);
  vi.stubGlobal('window', new EventTarget());
  vi.stubGlobal('korlWrites', undefined);
  vi.stubGlobal('localStorage', undefined);
  const held = new Set<string>();
  const request = async (name: string, _: object, run: (lock: object | null) => Promise<boolean>) => {
    if (held.has(name)) return run(null);
    held.add(name);
    return run({}).finally(() => held.delete(name));
  };
  vi.stubGlobal('navigator', { locks: { request } });
  vi.stubGlobal('fetch', async (address: string, { signal, headers }: RequestInit) =>
    signal && address.includes('?names=') ? openStream(address, signal) : answer(address, headers),
  );
});
afterEach(() => {
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

async function openPage() {
  const { viewsChanged, install } = await import('./news.ts');
  const { get, rpc } = await import('../backend.ts');
  install();
  const changes: string[][] = [];
  viewsChanged.after('test', (names) => changes.push([...names]));
  const read = () => Promise.all([get('plots?select=*'), get('board?select=*&limit=5')]);
  await read();
  await vi.advanceTimersByTimeAsync(1000);
  return { heard: changes, read, rpc };
}

const arrived = () => vi.advanceTimersByTimeAsync(1);

test('cached reads are only repeated after the server reports a change', async () => {
  const { heard, read } = await openPage();
  expect(streams.map(({ names }) => names)).toEqual(['plots,board']);
  streams[0]?.tell({ plots: 'a', board: 'b' });
  await arrived();
  // A part of a view doesn't contain the version of the whole.
  await read();
  await read();
  expect(requests.splice(0).sort()).toEqual([
    'board?select=*&limit=5',
    'board?select=*&limit=5',
    'plots?select=*',
  ]);
  answers.plots = 'c';
  streams[0]?.tell({ plots: 'c' });
  await arrived();
  expect(heard.at(-1)).toEqual(['plots']);
  expect(await read()).toEqual([['c'], ['b']]);
  expect(requests).toEqual(['plots?select=*']);
});

test('the first report about a view counts as a change if the page has read it', async () => {
  const { heard } = await openPage();
  const { versionsOf } = await import('./news.ts');
  versionsOf('mail');
  // The page has only read a part of the board.
  streams[0]?.tell({ plots: 'a', board: 'b', mail: 'd' });
  await arrived();
  expect(heard).toEqual([['board', 'mail']]);
});

test.each([
  ['the same', 'one', false],
  ['something older', 'none', true],
])('a view reported before its answer arrived has changed if that is %s: %s', async (_, map, expected) => {
  await openPage();
  const { hasChanged } = await import('./news.ts');
  const { get } = await import('../backend.ts');
  streams[0]?.tell({ map: 'one' });
  await arrived();
  answers.map = map;
  await get('map?select=*');
  expect(hasChanged('map')).toBe(expected);
});

test('an open window refreshes when a view that it follows changes', async () => {
  const { heard } = await openPage();
  const { refreshOnChange } = await import('./news.ts');
  const element = { isConnected: true };
  const look = vi.fn();
  refreshOnChange(element as HTMLElement, ['own_works'], look);
  for (const [own_works, times] of [
    ['a', 1],
    ['b', 2],
    ['c', 2],
  ] as const) {
    element.isConnected = own_works !== 'c';
    streams[0]?.tell({ own_works });
    await arrived();
    expect(look).toHaveBeenCalledTimes(times);
  }
  expect(heard).toHaveLength(3);
});

test('a busy window refreshes once more afterwards', async () => {
  await openPage();
  const { refreshOnChange } = await import('./news.ts');
  let end = (_failure?: Error) => {};
  const look = vi.fn(
    () =>
      new Promise<void>((done, fail) => {
        end = (failure) => (failure ? fail(failure) : done());
      }),
  );
  refreshOnChange({ isConnected: true } as HTMLElement, ['own_works'], look);
  for (const own_works of ['a', 'b', 'c', 'd']) {
    streams[0]?.tell({ own_works });
    await arrived();
  }
  expect(look).toHaveBeenCalledTimes(1);
  end(new Error('offline'));
  await arrived();
  expect(look).toHaveBeenCalledTimes(2);
  end();
  await arrived();
  expect(look).toHaveBeenCalledTimes(2);
});

test('reads from between a change and its reversal are stale', async () => {
  await openPage();
  const { versionsOf } = await import('./news.ts');
  streams[0]?.tell({ plots: 'a', board: 'b' });
  await arrived();
  const before = versionsOf('plots', 'board');
  expect(versionsOf('plots', 'board')).toBe(before);
  for (const plots of ['c', 'a']) {
    streams[0]?.tell({ plots });
    await arrived();
  }
  expect(versionsOf('plots', 'board')).not.toBe(before);
});

test('a change reverted before the server saw it is read again until stable', async () => {
  const { read } = await openPage();
  streams[0]?.tell({ plots: 'a', board: 'b' });
  await arrived();
  answers.board = 'c';
  expect(await read()).toEqual([['a'], ['c']]);
  answers.board = 'b';
  requests = [];
  for (let times = 0; times < 4; times++) {
    await vi.advanceTimersByTimeAsync(10_000);
    streams[0]?.tell({});
    expect(await read()).toEqual([['a'], ['b']]);
  }
  expect(requests).toHaveLength(2);
});

test("a pending request on a slow network isn't repeated", async () => {
  const { read } = await openPage();
  streams[0]?.tell({ plots: 'c', board: 'b' });
  await arrived();
  requests = [];
  const slow = async (address: string) => {
    await new Promise((resolve) => setTimeout(resolve, 30_000));
    return answer(address);
  };
  vi.stubGlobal('fetch', slow);
  const first = read();
  await vi.advanceTimersByTimeAsync(15_000);
  const both = Promise.all([first, read()]);
  await vi.advanceTimersByTimeAsync(30_000);
  await both;
  expect(requests.toSorted()).toEqual(['board?select=*&limit=5', 'plots?select=*']);
});

test("a player's offer disappears as soon as it is bought", async () => {
  const { rpc } = await openPage();
  const { get } = await import('../backend.ts');
  const readOffers = () => get('plots?limit=5');
  answers.plots = 'none';
  streams[0]?.tell({ plots: 'none' });
  await arrived();
  await readOffers();
  answers.plots = 'mine';
  await rpc('empire_collect');
  expect(await readOffers()).toEqual(['mine']);
  answers.plots = 'none';
  // In a busy city, both changes arrive together.
  for (const plots of ['mine', 'none']) streams[0]?.tell({ plots });
  await arrived();
  expect(await readOffers()).toEqual(['none']);
});

test('large views are sent as deltas', async () => {
  const { get } = await import('../backend.ts');
  await openPage();
  for (const map of ['one', 'two', 'three']) {
    answers.map = map;
    expect(await get('map?select=*')).toEqual([map]);
  }
});

test('sends deltas after a reload, too', async () => {
  const copies = new Map<string, Response>();
  const store = {
    match: async (path: string) => copies.get(path)?.clone(),
    put: async (path: string, copy: Response) => void copies.set(path, copy),
  };
  vi.stubGlobal('caches', { open: async () => store });
  for (const map of ['old', 'new']) {
    answers.map = map.repeat(10_000);
    vi.resetModules();
    const { get } = await import('../backend.ts');
    expect(await get('map?select=*')).toEqual([answers.map]);
  }
  expect(since).toBe('old'.repeat(10_000));
});

test("a read that overlaps a player's change isn't cached", async () => {
  const { read, rpc } = await openPage();
  streams[0]?.tell({ plots: 'a', board: 'b' });
  await arrived();
  answers.plots = 'c';
  streams[0]?.tell({ plots: 'c' });
  await arrived();
  const underway = read();
  answers.plots = 'mine';
  await rpc('empire_collect');
  await underway;
  expect(await read()).toEqual([['mine'], ['b']]);
});

test('reopens a broken stream, and reports missed changes', async () => {
  const { heard } = await openPage();
  streams[0]?.tell({ plots: 'a', board: 'b' });
  await vi.advanceTimersByTimeAsync(24_000);
  streams[0]?.tell({});
  await vi.advanceTimersByTimeAsync(6000);
  streams[0]?.cut();
  await vi.advanceTimersByTimeAsync(500);
  expect(streams).toHaveLength(2);
  streams[1]?.tell({ plots: 'c', board: 'b' });
  await arrived();
  expect(heard.at(-1)).toEqual(['plots']);
});

test("without a stream, reads aren't cached, and reconnects slow down", async () => {
  const { read } = await openPage();
  await vi.advanceTimersByTimeAsync(3_600_000);
  expect(streams.length).toBeLessThan(40);
  requests = [];
  await read();
  await read();
  expect(requests).toHaveLength(4);
});

test('reconnects soon after a long server outage', async () => {
  await openPage();
  const { fetch } = globalThis;
  vi.stubGlobal('fetch', async () => new Response('', { status: 502 }));
  streams[0]?.cut();
  await vi.advanceTimersByTimeAsync(3_600_000);
  vi.stubGlobal('fetch', fetch);
  await vi.advanceTimersByTimeAsync(20_000);
  expect(streams).toHaveLength(2);
});

test('closes a connection that has gone silent', async () => {
  await openPage();
  await vi.advanceTimersByTimeAsync(36_000);
  expect(streams.map(({ isClosed }) => isClosed)).toEqual([true, false]);
});

test('a hidden page closes its stream, and catches up once visible', async () => {
  const { heard } = await openPage();
  streams[0]?.tell({ plots: 'a' });
  await arrived();
  page.hidden = true;
  streams[0]?.tell({ plots: 'c' });
  await arrived();
  page.dispatchEvent(new Event('visibilitychange'));
  await vi.advanceTimersByTimeAsync(3_600_000);
  expect(streams.map(({ isClosed }) => isClosed)).toEqual([true]);
  expect(heard).toEqual([]);
  page.hidden = false;
  page.dispatchEvent(new Event('visibilitychange'));
  await arrived();
  streams[1]?.tell({ plots: 'c' });
  await arrived();
  expect(heard).toEqual([['plots']]);
});

test('views changed by the player are read again before the server reports them', async () => {
  const { read, rpc } = await openPage();
  streams[0]?.tell({ plots: 'a', board: 'b' });
  await arrived();
  await read();
  requests = [];
  answers.plots = 'mine';
  await rpc('empire_collect');
  await read();
  expect(requests.splice(0)).toEqual(['rpc/empire_collect', 'plots?select=*']);
  // Some writes don't say what they change.
  globalThis.korlWrites = 1;
  await read();
  expect(requests).toEqual(['plots?select=*', 'board?select=*&limit=5']);
});

test('only a few of many windows open a stream', async () => {
  for (let window = 0; window < 5; window++) {
    vi.resetModules();
    await openPage();
  }
  expect(streams).toHaveLength(3);
});
