/** Chains, tokens, prices and routes for payments across chains. */
import { isNat, type PayChain, type PayToken, type Route } from '../../records/wallet/routes.ts';

const HOUR = 3_600_000;
const MINUTE = 60_000;
const MAX_TOKENS = 250;
export const INTEGRATOR = 'korlan';

const allowed = SETTINGS.routeChains.split(',').map(Number);

/** Calls LI.FI. Errors are answers with a `message`. */
export async function ask<Answer>(path: string, query: Record<string, string | number>): Promise<Answer> {
  const text = Object.entries(query).map(([name, value]): [string, string] => [name, String(value)]);
  const answer = await fetch(`${SETTINGS.lifi}${path}?${new URLSearchParams(text)}`);
  return answer.json();
}

/** Caches a list in memory, and in the tab's session storage for the next page. */
function cachedList<T>(key: string, fresh: number, load: () => Promise<T>) {
  // Set from the first call on, so that callers share one load. `fresh` is only checked when the
  // storage is read, so a page that stays open keeps its list.
  let known: Promise<T> | undefined;

  async function read() {
    try {
      // Without an entry, `t` is undefined and the age is NaN, so the comparison is false and the
      // list is loaded. Broken JSON or blocked storage ends in the empty `catch`, with the same
      // result.
      const { t, d } = JSON.parse(sessionStorage.getItem(key) ?? '{}');
      if (Date.now() - t < fresh) return d as T;
    } catch {}
    const loaded = await load();
    try {
      sessionStorage.setItem(key, JSON.stringify({ t: Date.now(), d: loaded }));
    } catch {
      // Without storage, the next page loads it again.
    }
    return loaded;
  }

  return () => {
    // A failed load is forgotten, so that the next call tries again instead of getting the same
    // rejection.
    known ??= read().catch((error) => {
      known = undefined;
      throw error;
    });
    return known;
  };
}

interface ChainRow {
  id: number;
  name: string;
  logoURI?: string | null;
  coin: string;
  nativeToken?: { symbol?: string; logoURI?: string | null; priceUSD?: string };
  metamask?: PayChain['mm'];
}

/** Chains that players can pay on, in the order of the setting. */
export const chains = cachedList('rw-pw-ch2', 24 * HOUR, async () => {
  // An error answer has no `chains`, so `filter` throws and `cachedList` stores nothing. A chain
  // without `metamask` gets no `rpc`, and its balances aren't read. A missing price becomes 0.
  const answer = await ask<{ chains: ChainRow[] }>('/chains', { chainTypes: 'EVM' });
  return answer.chains
    .filter(({ id }) => allowed.includes(id))
    .sort((one, other) => allowed.indexOf(one.id) - allowed.indexOf(other.id))
    .map(
      ({ id, name, logoURI, coin, nativeToken, metamask }): PayChain => ({
        id,
        n: name,
        logo: logoURI ?? null,
        nat: nativeToken?.symbol ?? coin,
        natLogo: nativeToken?.logoURI ?? null,
        natP: Number(nativeToken?.priceUSD) || 0,
        ...(metamask && { rpc: metamask.rpcUrls[0], mm: metamask }),
      }),
    );
});

/**
 * Null for a chain that isn't in the list. Rejects if the list can't be loaded.
 */
export async function chainById(id: number) {
  return (await chains()).find((chain) => chain.id === id) ?? null;
}

interface TokenRow {
  address: PayToken['a'];
  symbol: string;
  decimals: number;
  priceUSD?: string;
  logoURI?: string | null;
  name: string;
  marketCapUSD?: string | number | null;
  volumeUSD24H?: string | number | null;
}

/** The largest tokens of every chain, by chain id. */
export const tokens = cachedList('rw-pw-tok2', 6 * HOUR, async () => {
  const query = { chains: allowed.join(','), chainTypes: 'EVM', minPriceUSD: '0.000001' };
  const answer = await ask<{ tokens: Record<string, TokenRow[]> }>('/tokens', query);
  // The volume only stands in where the market value is missing or 0. A token worth 5000000 with a
  // volume of 10 has size 5000000, and one with just a volume of 300 has size 300.
  const size = ({ marketCapUSD, volumeUSD24H }: TokenRow) =>
    Number(marketCapUSD) || Number(volumeUSD24H) || 0;
  // Drops native coins, which `chains` describes, and tokens without a price. Sorting comes before
  // the cut, so that the 250 largest remain.
  const lists = Object.entries(answer.tokens).map(([chain, rows]): [string, PayToken[]] => [
    chain,
    rows
      .filter(({ address, priceUSD }) => address && !isNat(address) && Number(priceUSD) > 0)
      .sort((one, other) => size(other) - size(one))
      .slice(0, MAX_TOKENS)
      .map(({ address: a, symbol: s, decimals: d, priceUSD, logoURI: l = null, name: n }) => ({
        a,
        s,
        d,
        l,
        n,
        p: Number(priceUSD),
      })),
  ]);
  return Object.fromEntries(lists) as Record<string, PayToken[]>;
});

const prices = new Map<string, { at: number; dollars: Promise<number> }>();

/** The price of a token in dollars. 0 if it is unknown. */
export function price(chain: number, token: string) {
  // In lower case, as the same address can be written with different capitals.
  const key = `${chain}:${token.toLowerCase()}`;
  const known = prices.get(key);
  if (known && Date.now() - known.at < MINUTE) return known.dollars;
  // A failed request gives 0 as well, and that 0 is kept for a minute like a real price.
  const dollars = ask<{ priceUSD?: string }>('/token', { chain, token }).then(
    ({ priceUSD }) => Number(priceUSD) || 0,
    () => 0,
  );
  prices.set(key, { at: Date.now(), dollars });
  return dollars;
}

export interface Swap {
  fromChain: number;
  toChain: number;
  fromToken: string;
  toToken: string;
  /** In the token's smallest unit. */
  amount: string;
  /** The account that pays and receives. */
  me: string;
}

export async function swapQuote({ amount, me, ...swap }: Swap) {
  const answer = await ask<Route & { message?: string }>('/quote', {
    ...swap,
    fromAmount: amount,
    fromAddress: me,
    toAddress: me,
    integrator: INTEGRATOR,
    slippage: 0.01,
  });
  // `ask` doesn't look at the HTTP status, so the missing transaction is what shows a failure
  // here. An empty message is replaced too.
  if (!answer.transactionRequest) throw new Error(answer.message || 'No route right now.');
  return answer;
}
