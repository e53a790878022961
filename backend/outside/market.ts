import { createHash } from 'node:crypto';
import { need, type Reading } from '../define.ts';

/** A coin with its prices now, and some minutes or hours ago. */
interface Coin {
  symbol: string;
  now: number;
  m5: number;
  h1: number;
  h6: number;
  h24: number;
}

const spans = { m5: 5, h1: 60, h6: 360, h24: 1440 };
const NETWORK = 'avax';
const SUPPLY = 1e9;

function addressOf(name: string) {
  return `0x${createHash('sha256').update(name).digest('hex').slice(0, 40)}`;
}

function reference(kind: string, id: string) {
  return { data: { id, type: kind } };
}

function tokenOf({ symbol, now }: Coin) {
  const address = addressOf(symbol);
  const reserve = String(poolSize(symbol));
  return {
    id: `${NETWORK}_${address}`,
    type: 'token',
    attributes: {
      address,
      name: symbol,
      symbol,
      image_url: 'missing.png',
      price_usd: String(now),
      total_reserve_in_usd: reserve,
      volume_usd: { h24: String(poolSize(symbol) / 3) },
      fdv_usd: String(now * SUPPLY),
      market_cap_usd: null,
    },
    relationships: { top_pools: { data: [{ id: poolId(symbol), type: 'pool' }] } },
  };
}

/** Each coin has one pool, against AVAX. */
function poolOf(coin: Coin, avax: Coin) {
  const { symbol, now } = coin;
  const size = poolSize(symbol);
  const forSpans = <Value>(value: (span: keyof typeof spans) => Value) =>
    Object.fromEntries((Object.keys(spans) as (keyof typeof spans)[]).map((span) => [span, value(span)]));
  return {
    id: poolId(symbol),
    type: 'pool',
    attributes: {
      address: addressOf(`${symbol} pool`),
      name: `${symbol} / AVAX`,
      base_token_price_usd: String(now),
      base_token_price_quote_token: String(now / avax.now),
      price_change_percentage: forSpans((span) => ((now / coin[span] - 1) * 100).toFixed(2)),
      transactions: forSpans((span) => ({ buys: spans[span] * 2, sells: spans[span] })),
      volume_usd: forSpans((span) => String((size / 3) * (spans[span] / spans.h24))),
      reserve_in_usd: String(size),
      fdv_usd: String(now * SUPPLY),
      market_cap_usd: null,
      pool_created_at: '2024-01-01T00:00:00Z',
    },
    relationships: {
      base_token: reference('token', `${NETWORK}_${addressOf(symbol)}`),
      quote_token: reference('token', `${NETWORK}_${addressOf('AVAX')}`),
      dex: reference('dex', 'city-exchange'),
    },
  };
}

function poolId(symbol: string) {
  return `${NETWORK}_${addressOf(`${symbol} pool`)}`;
}

function poolSize(symbol: string) {
  return 50_000 + (Number.parseInt(addressOf(symbol).slice(2, 8), 16) % 400_000);
}

/** Stands in for GeckoTerminal, with the coins whose prices the city knows. */
export async function smallMarket(call: Reading, path: string, search: URLSearchParams) {
  const coins = await call.all<Coin>`select symbol, price_at(symbol, now) as now,
      price_at(symbol, now - interval '5 minutes') as m5, price_at(symbol, now - interval '1 hour') as h1,
      price_at(symbol, now - interval '6 hours') as h6, price_at(symbol, now - interval '1 day') as h24
    from assets, (select ${call.now}::timestamptz as now) moment where is_coin order by symbol`;
  const avax = coins.find(({ symbol }) => symbol === 'AVAX');
  need(avax, 'no_market_data', 404);
  const tokens = coins.map(tokenOf);
  const pools = coins.filter((coin) => coin !== avax).map((coin) => poolOf(coin, avax));
  const [, network, kind, rest = ''] =
    /^\/networks\/(\w+)\/(tokens\/multi|tokens|pools)\/(.+)$/.exec(path) ?? [];
  const addresses = rest
    .replace(/\/pools$/, '')
    .toLowerCase()
    .split(/,|%2c/);
  const isAsked = ({ attributes }: { attributes: { address: string } }) =>
    addresses.includes(attributes.address);

  if (path === '/search/pools') {
    const words = (search.get('query') ?? '').toLowerCase();
    const fits = (text: string) => text.toLowerCase().includes(words);
    const found = tokens.filter(({ attributes }) => fits(attributes.symbol) || attributes.address === words);
    return { data: poolsWith(found.map(({ id }) => id)), included: tokens };
  }
  need(network === NETWORK && kind, 'no_market_data', 404);
  if (kind === 'tokens/multi') return { data: tokens.filter(isAsked), included: pools };
  if (kind === 'tokens')
    return { data: poolsWith(tokens.filter(isAsked).map(({ id }) => id)), included: tokens };
  const pool = pools.find(isAsked);
  need(pool, 'no_market_data', 404);
  return { data: pool, included: tokens };

  function poolsWith(ids: string[]) {
    return pools.filter(({ relationships: { base_token, quote_token } }) =>
      [base_token, quote_token].some(({ data }) => ids.includes(data.id)),
    );
  }
}
