import { networkOf } from './chains.ts';
import { type GeckoAnswer, pairsOf, tokenPairsOf } from './pairs.ts';

interface Route {
  /** The path below "/api/v2" at GeckoTerminal. */
  path: string;
  /** Converts the answer to DexScreener's format. */
  convert(answer: GeckoAnswer): unknown;
}

const MAX_TOKENS = 30;
const DETAILS = 'include=base_token,quote_token,dex';

/** The request to GeckoTerminal that replaces one to DexScreener. Undefined if there is none. */
export function routeOf({ pathname, searchParams }: URL): Route | undefined {
  const [, kind = '', rest = ''] =
    /^(\/tokens\/v1|\/token-pairs\/v1|\/latest\/dex\/\w+)\/?(.*?)\/*$/.exec(pathname) ?? [];
  const [first = '', ...others] = rest.split('/').map(decodeURIComponent);
  const network = networkOf(first);
  const [second = ''] = others;
  if (kind === '/tokens/v1' && network) {
    const tokens = listOf(second).slice(0, MAX_TOKENS).join(',');
    return {
      path: `/networks/${network}/tokens/multi/${tokens}?include=top_pools`,
      convert: (answer) => tokenPairsOf(answer, first, network),
    };
  }
  if (kind === '/token-pairs/v1' && network)
    return {
      path: `/networks/${network}/tokens/${encodeURIComponent(second)}/pools?${DETAILS}&page=1`,
      convert: (answer) => pairsOf(answer, first),
    };
  if (kind === '/latest/dex/pairs' && network)
    return {
      path: `/networks/${network}/pools/${listOf(second)[0]}?${DETAILS}`,
      convert(answer) {
        const pairs = pairsOf(answer, first);
        return { schemaVersion: '1.0.0', pairs, pair: pairs[0] ?? null };
      },
    };
  if (kind === '/latest/dex/search') return search(searchParams.get('q') ?? '');
  if (kind === '/latest/dex/tokens') return search(first.split(',')[0] ?? '');
}

function listOf(addresses: string) {
  return addresses.split(',').filter(Boolean).map(encodeURIComponent);
}

function search(words: string): Route {
  return {
    path: `/search/pools?query=${encodeURIComponent(words)}&${DETAILS}&page=1`,
    convert: (answer) => ({ schemaVersion: '1.0.0', pairs: pairsOf(answer) }),
  };
}
