import { afterEach, beforeEach, expect, test, vi } from 'vitest';

const SITE = 'https://city.test/vobblehall/';

let stored: Map<string, Response>;
let files: Record<string, string>;
let isFull: boolean;
let isAway: boolean;
let status: number;
let listen: (event: unknown) => void;

beforeEach(async () => {
  stored = new Map();
  files = {};
  isFull = false;
  isAway = false;
  status = 200;
  vi.resetModules();
  vi.stubGlobal('location', { origin: 'https://city.test' });
  vi.stubGlobal('addEventListener', (kind: string, listener: typeof listen) => {
    if (kind === 'fetch') listen = listener;
  });
  vi.stubGlobal('caches', { open: async () => cache });
  vi.stubGlobal('fetch', async ({ url }: Request) => {
    if (isAway) throw new TypeError('Failed to fetch');
    return new Response(files[url.replace(SITE, '')], { status });
  });
  await import('./offline.module.ts');
});
afterEach(() => vi.unstubAllGlobals());

const cache = {
  keys: async () => [...stored.keys()].map((url) => new Request(url)),
  match: async (url: string) => stored.get(url)?.clone(),
  async put(url: string, answer: Response) {
    if (isFull) throw new DOMException('Quota exceeded.', 'QuotaExceededError');
    stored.set(url, answer);
  },
  async delete(name: string, { ignoreSearch = false } = {}) {
    const pathOf = (url: string) => (ignoreSearch ? url.replace(/\?.*/, '') : url);
    for (const url of stored.keys()) if (pathOf(url) === pathOf(name)) stored.delete(url);
  },
};

function page(version: number) {
  return `<link href="all.css?v=${version}"><link href="parts/main-AAAAAAA${version}.js"><script src="game.js?v=${version}">`;
}

/** As in the game, the script only imports a part, which contains the actual code. */
function filesOf(version: number) {
  return {
    '': page(version),
    [`all.css?v=${version}`]: `look ${version}`,
    [`game.js?v=${version}`]: `import "./parts/main-AAAAAAA${version}.js"`,
    [`parts/main-AAAAAAA${version}.js`]: `game ${version}`,
  };
}

async function open(file: string) {
  let answer: Promise<Response> | undefined;
  const respondWith = (response: typeof answer) => {
    answer = response;
  };
  listen({ request: new Request(SITE + file), respondWith });
  return (await answer)?.text();
}

test('a phone without room for another file opens the game', async () => {
  isFull = true;
  files = { 'game.js?v=2': 'the new game' };
  expect(await open('game.js?v=2')).toBe('the new game');
});

test.each(['all.css?v=2', 'game.js?v=2', 'parts/main-AAAAAAA2.js'])(
  'if an update stops before %s, a phone opens the whole old game',
  async (late) => {
    const old = filesOf(1);
    files = old;
    for (const file of Object.keys(files)) await open(file);
    files = filesOf(2);
    for (let visit = 0; visit < 3; visit++)
      for (const file of Object.keys(files)) if (file !== late) await open(file);
    isAway = true;
    for (const [file, text] of Object.entries(old)) expect(await open(file)).toBe(text);
    isAway = false;
    for (const file of ['', late]) await open(file);
    isAway = true;
    expect(await open('')).toBe(page(2));
    // The phone had to free storage.
    for (const file of [late, 'game.js?v=1']) stored.delete(SITE + file);
    expect(await open('')).toBe(page(2));
  },
);

test('a phone opens the cached game while the server behind a proxy restarts', async () => {
  files = { '': 'the page' };
  await open('');
  files = { '': 'Bad gateway', 'new.webp': 'Bad gateway' };
  status = 502;
  expect([await open(''), await open('new.webp')]).toEqual(['the page', 'Bad gateway']);
});

/** Opens a version of the game, starting with its page. */
async function visit(version: number, parts: Record<string, string> = {}) {
  files = { ...filesOf(version), ...parts };
  for (const file of Object.keys(files)) await open(file);
}

function cachedScripts() {
  return [...stored.keys()]
    .map((url) => url.replace(SITE, ''))
    .filter((file) => file.includes('.js') && !file.includes('main-'))
    .sort();
}

test('a phone without room for a new version gives up the old one', async () => {
  await visit(1);
  const { put } = cache;
  cache.put = async (url, answer) => {
    isFull = url.includes('main-AAAAAAA2') && stored.has(`${SITE}parts/main-AAAAAAA1.js`);
    await put(url, answer);
  };
  await visit(2);
  cache.put = put;
  isAway = true;
  for (const [file, text] of Object.entries(filesOf(2))) expect(await open(file)).toBe(text);
});

test('a new version takes the place of the old one, and keeps the parts that it shares with it', async () => {
  const [bank, table] = ['parts/bank-AAAAAAAA.js', 'parts/table-AAAAAAAA.js'];
  const shared = { [bank]: 'import "./table-AAAAAAAA.js"', [table]: 'a table' };
  const race = 'parts/race-AAAAAAAA.js';
  const old = 'import("./parts/bank-AAAAAAAA.js"), import("./parts/race-AAAAAAAA.js")';
  await visit(1, { [table]: 'a table', 'game.js?v=1': old, ...shared, [race]: 'a race' });
  await expect.poll(cachedScripts).toEqual(['game.js?v=1', bank, race, table]);
  const next = { 'game.js?v=2': 'import("./parts/bank-AAAAAAAA.js"), import("./parts/race-BBBBBBBB.js")' };
  for (const _ of ['first', 'second']) await visit(2, next);
  await expect.poll(cachedScripts).toEqual(['game.js?v=2', bank, table]);
});

test('a phone that opens each version once keeps no more than the last two, with their parts', async () => {
  const table = 'parts/table-AAAAAAAA.js';
  const bankOf = (version: number) => `parts/bank-AAAAAAA${version}.js`;
  for (const version of [1, 2, 3, 4]) {
    const bank = bankOf(version);
    const game = { [`game.js?v=${version}`]: `import("./${bank}")` };
    await visit(version, { ...game, [bank]: 'import "./table-AAAAAAAA.js"', [table]: 'a table' });
  }
  await expect.poll(cachedScripts).toEqual(['game.js?v=3', 'game.js?v=4', bankOf(3), bankOf(4), table]);
});
