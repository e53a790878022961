import { slugOf } from './chains.ts';

/** A pool, a token or an exchange in GeckoTerminal's format. */
interface Entity {
  id: string;
  attributes: Attributes;
  relationships?: Record<string, { data?: Reference | Reference[] | null } | undefined>;
}

interface Reference {
  id: string;
}

type Spans<Value> = Partial<Record<(typeof spans)[number], Value>>;

interface Attributes {
  address?: string;
  name?: string;
  symbol?: string;
  image_url?: string | null;
  price_usd?: string | null;
  base_token_price_usd?: string | null;
  base_token_price_quote_token?: string | null;
  transactions?: Spans<{ buys?: number; sells?: number }>;
  volume_usd?: Spans<string | null>;
  price_change_percentage?: Spans<string | null>;
  reserve_in_usd?: string | null;
  total_reserve_in_usd?: string | null;
  fdv_usd?: string | null;
  market_cap_usd?: string | null;
  pool_created_at?: string | null;
}

export interface GeckoAnswer {
  data: Entity | Entity[];
  included?: Entity[];
}

const spans = ['m5', 'h1', 'h6', 'h24'] as const;

/** Converts pools to DexScreener's pairs. Without `chain`, it is read from the pools' ids. */
export function pairsOf(answer: GeckoAnswer, chain?: string) {
  return [answer.data].flat().map((pool) => pairOf(answer, pool, chain ?? slugOf(networkIn(pool.id))));
}

function pairOf(answer: GeckoAnswer, pool: Entity, chainId: string) {
  const { attributes: its } = pool;
  const base = related(answer, pool, 'base_token');
  return {
    chainId,
    dexId: idOf(pool, 'dex') ?? 'dex',
    url: pageOf(networkIn(pool.id), its.address),
    pairAddress: its.address,
    baseToken: tokenOf(base, idOf(pool, 'base_token')),
    quoteToken: tokenOf(related(answer, pool, 'quote_token'), idOf(pool, 'quote_token')),
    priceNative: its.base_token_price_quote_token,
    priceUsd: its.base_token_price_usd,
    txns: each((span) => {
      const { buys, sells } = its.transactions?.[span] ?? {};
      return { buys: Number(buys ?? 0), sells: Number(sells ?? 0) };
    }),
    volume: each((span) => number(its.volume_usd?.[span])),
    priceChange: each((span) => number(its.price_change_percentage?.[span])),
    liquidity: { usd: number(its.reserve_in_usd) },
    ...worthOf(its),
    pairCreatedAt: its.pool_created_at ? Date.parse(its.pool_created_at) : undefined,
    source: 'geckoterminal',
    info: pictureOf(base?.attributes),
  };
}

/** One pair for each token: the first pool that prices this token. */
export function tokenPairsOf(answer: GeckoAnswer, chain: string, network: string) {
  return [answer.data].flat().map((token) => {
    const { attributes: its } = token;
    const own = its.address?.toLowerCase();
    const pools = [token.relationships?.top_pools?.data ?? []].flat();
    const pool = pools
      .map(({ id }) => answer.included?.find((one) => one.id === id))
      .find((one) => one && addressIn(idOf(one, 'base_token')).toLowerCase() === own);
    return {
      ...pairOf(answer, pool ?? { id: '', attributes: {} }, chain),
      url: pool ? pageOf(network, pool.attributes.address) : '',
      pairAddress: pool?.attributes.address ?? '',
      baseToken: tokenOf(token),
      priceUsd: its.price_usd,
      volume: { h24: number(its.volume_usd?.h24) },
      liquidity: { usd: number(its.total_reserve_in_usd) || number(pool?.attributes.reserve_in_usd) },
      ...worthOf(its),
      info: pictureOf(its),
    };
  });
}

function idOf(entity: Entity, name: string) {
  const { data } = entity.relationships?.[name] ?? {};
  return [data].flat()[0]?.id;
}

function related({ included }: GeckoAnswer, pool: Entity, name: string) {
  const id = idOf(pool, name);
  return included?.find((one) => one.id === id);
}

/** Ids have the form "network_address". The network may contain an underscore, too. */
function networkIn(id: string) {
  const end = id.includes('_0x') ? id.indexOf('_0x') : id.lastIndexOf('_');
  return id.slice(0, Math.max(0, end));
}

function addressIn(id = '') {
  return id.slice(id.lastIndexOf('_') + 1);
}

function tokenOf(token?: Entity, id?: string) {
  const { address, name, symbol = '' } = token?.attributes ?? {};
  return { address: address ?? addressIn(id), name: name ?? symbol, symbol };
}

function pageOf(network: string, address = '') {
  return `${SETTINGS.geckoTerminalPage}/${network}/pools/${address}`;
}

function pictureOf({ image_url: imageUrl }: Attributes = {}) {
  return imageUrl && !imageUrl.includes('missing') ? { imageUrl } : undefined;
}

function worthOf({ fdv_usd: fdv, market_cap_usd: cap }: Attributes) {
  return { fdv: number(fdv), marketCap: number(cap) || number(fdv) };
}

function each<Value>(value: (span: (typeof spans)[number]) => Value) {
  return Object.fromEntries(spans.map((span) => [span, value(span)]));
}

function number(text?: string | number | null) {
  return text == null || text === '' ? undefined : Number(text);
}
