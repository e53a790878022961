import { afterEach, beforeEach, expect, test, vi } from 'vitest';

const dex = 'https://api.dexscreener.com';
const stored = new Map<string, string>();

/** The requests, and how each service answers them. */
let asked: string[];
let dexAnswers: () => Promise<Response>;
let geckoAnswers: (path: string) => unknown;

const usdc = { id: 'avax_0xUS', attributes: { address: '0xUS', name: 'USD Coin', symbol: 'USDC' } };
const wolf = {
  id: 'avax_0xWolf',
  attributes: { address: '0xWolf', symbol: 'WOLF', image_url: 'https://pictures/wolf.png' },
};
const pool = {
  id: 'avax_0xPool',
  attributes: {
    address: '0xPool',
    base_token_price_usd: '0.5',
    base_token_price_quote_token: '0.5001',
    transactions: { h1: { buys: 3, sells: 4 } },
    volume_usd: { h24: '120.5', h6: '' },
    price_change_percentage: { m5: '-1.5' },
    reserve_in_usd: '9000',
    fdv_usd: '5000',
    market_cap_usd: null,
    pool_created_at: '2026-01-02T03:04:05Z',
  },
  relationships: {
    base_token: { data: { id: wolf.id } },
    quote_token: { data: { id: usdc.id } },
    dex: { data: { id: 'traderjoe' } },
  },
};
const pair = {
  chainId: 'avalanche',
  dexId: 'traderjoe',
  url: 'https://www.geckoterminal.com/avax/pools/0xPool',
  pairAddress: '0xPool',
  baseToken: { address: '0xWolf', name: 'WOLF', symbol: 'WOLF' },
  quoteToken: { address: '0xUS', name: 'USD Coin', symbol: 'USDC' },
  priceNative: '0.5001',
  priceUsd: '0.5',
  txns: {
    m5: { buys: 0, sells: 0 },
    h1: { buys: 3, sells: 4 },
    h6: { buys: 0, sells: 0 },
    h24: { buys: 0, sells: 0 },
  },
  volume: { h24: 120.5 },
  priceChange: { m5: -1.5 },
  liquidity: { usd: 9000 },
  fdv: 5000,
  marketCap: 5000,
  pairCreatedAt: 1767323045000,
  source: 'geckoterminal',
  info: { imageUrl: 'https://pictures/wolf.png' },
};

beforeEach(async () => {
  vi.useFakeTimers();
  stored.clear();
  asked = [];
  dexAnswers = async () => new Response('', { status: 503 });
  geckoAnswers = () => ({ data: [pool], included: [usdc, wolf] });
  vi.stubGlobal('localStorage', { getItem: (key: string) => stored.get(key) ?? null });
  vi.stubGlobal('fetch', async (address: string) => {
    const path = new URL(address).searchParams.get('p');
    asked.push(path ?? address.replace(dex, ''));
    if (!path) return dexAnswers();
    const answer = geckoAnswers(path);
    return answer ? Response.json(answer) : new Response('', { status: 502 });
  });
  await open();
});
afterEach(() => vi.useRealTimers());

async function open() {
  vi.resetModules();
  globalThis.__korlDsFb = undefined;
  await import('./market-backup.ts');
}

async function ask(path: string) {
  const answer = await fetch(dex + path);
  return { source: answer.headers.get('x-korl-source'), status: answer.status, text: await answer.text() };
}

const details = 'include=base_token,quote_token,dex';
const many = Array.from({ length: 31 }, (_, index) => `0x${index}`);

test.each([
  ['/token-pairs/v1/avalanche/0xWolf', `/networks/avax/tokens/0xWolf/pools?${details}&page=1`, [pair]],
  [
    '/latest/dex/pairs/avalanche/0xPool,0xB',
    `/networks/avax/pools/0xPool?${details}`,
    { schemaVersion: '1.0.0', pairs: [pair], pair },
  ],
  [
    '/latest/dex/search?q=wolf%20%26co',
    `/search/pools?query=wolf%20%26co&${details}&page=1`,
    { schemaVersion: '1.0.0', pairs: [pair] },
  ],
  [
    '/latest/dex/tokens/0xWolf,0xB/',
    `/search/pools?query=0xWolf&${details}&page=1`,
    { schemaVersion: '1.0.0', pairs: [pair] },
  ],
  [
    `/tokens/v1/base/${many}`,
    `/networks/base/tokens/multi/${many.slice(0, 30)}?include=top_pools`,
    [expect.objectContaining({ chainId: 'base', pairAddress: '', txns: expect.anything() })],
  ],
])('%s', async (path, geckoPath, converted) => {
  const { source, text } = await ask(path);
  expect(source).toBe('geckoterminal');
  expect(asked).toEqual([path, geckoPath]);
  expect(JSON.parse(text)).toEqual(converted);
});

test("a token's price comes from its first pool that has one", async () => {
  const other = { ...pool, id: 'avax_0xOther', relationships: { base_token: { data: { id: usdc.id } } } };
  const attributes = {
    ...wolf.attributes,
    image_url: 'https://pictures/missing.png',
    price_usd: '0.51',
    volume_usd: { h24: '7' },
    total_reserve_in_usd: '0',
    market_cap_usd: '4000',
  };
  const relationships = { top_pools: { data: [{ id: other.id }, { id: pool.id }] } };
  geckoAnswers = () => ({ data: [{ ...wolf, attributes, relationships }], included: [other, pool] });
  const { info: _, ...rest } = pair;
  expect(JSON.parse((await ask('/tokens/v1/avalanche/0xWolf')).text)).toEqual([
    {
      ...rest,
      quoteToken: { address: '0xUS', name: '', symbol: '' },
      priceUsd: '0.51',
      volume: { h24: 7 },
      fdv: undefined,
      marketCap: 4000,
    },
  ]);
});

test.each([
  ['slow', () => new Promise<Response>(() => {}), 'geckoterminal', 'backup (GeckoTerminal)'],
  ['overrun', async () => new Response('', { status: 429 }), 'geckoterminal', 'backup (GeckoTerminal)'],
  ['gone', () => Promise.reject(new TypeError('no network')), 'geckoterminal', 'backup (GeckoTerminal)'],
  ['without that pair', async () => new Response('', { status: 404 }), 'geckoterminal', 'DexScreener'],
  ['well', async () => new Response('its own'), null, 'DexScreener'],
])('while DexScreener is %s', async (_state, answers, source, status) => {
  dexAnswers = answers;
  const first = ask('/latest/dex/search?q=a');
  await vi.advanceTimersByTimeAsync(5000);
  expect((await first).source).toBe(source);
  expect(korlDsStatus()).toBe(status);
  asked = [];
  dexAnswers = async () => new Response('back');
  await ask('/latest/dex/search?q=b');
  expect(asked[0]?.startsWith('/search/pools')).toBe(status !== 'DexScreener');
  await vi.advanceTimersByTimeAsync(121_000);
  expect((await ask('/latest/dex/search?q=b')).text).toBe('back');
});

test("without other data, DexScreener's own answer counts", async () => {
  geckoAnswers = () => undefined;
  expect((await ask('/latest/dex/search?q=a')).status).toBe(503);
  dexAnswers = async () => new Response('back');
  expect((await ask('/latest/dex/search?q=a')).text).toBe('back');
  const unknown = '/token-pairs/v1/robinhood/0x1';
  expect((await ask(unknown)).text).toBe('back');
  stored.set('korl-gtnets2', '{"rh":"hood"}');
  geckoAnswers = () => ({ data: [] });
  expect(await ask(unknown)).toMatchObject({ source: 'geckoterminal', text: '[]' });
});
