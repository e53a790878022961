/** Valid requests for every route, including future ones. */
import { privateKeyToAccount } from 'viem/accounts';
import { LOCAL_CHAIN } from '../chain/local/local-chain.ts';

/** Replacements for the star of routes that need an existing name. */
const places: Record<string, string> = {
  'GET /rest/v1/*': 'empire_map',
  'POST /rest/v1/rpc/*': 'email_name_free',
  'PUT /rest/v1/rpc/*': 'email_name_free',
  'POST /functions/v1/*': 'mc-gt',
  'GET /functions/v1/*': 'mc-gt',
  'GET /*': 'vobblehall/game.js',
};

/** Fields that routes validate before they use the database. */
const words = {
  ...{ email: 'anna@city.test', password: 'anna lives here', grant_type: 'refresh_token', token: 'any' },
  ...{ code: 'any', names: 'empire_map', p_handle: '@Anna', p: '/search/pools' },
};

const { address: to, signTransaction } = privateKeyToAccount(`0x${'7'.repeat(64)}`);
const sent = await signTransaction({ chainId: LOCAL_CHAIN, to, gas: 21_000n, gasPrice: 1n });
const body = JSON.stringify({ ...words, method: 'eth_sendRawTransaction', params: [sent] });

/** The request for a route such as `GET /rest/v1/*`. */
export function requestFor(route: string) {
  const [method = '', start = ''] = route.split(' ');
  const rest = places[route] ?? 'any';
  const path = `${start.replace('*', rest)}?${new URLSearchParams(words)}`;
  return { method, path, rest, body: method === 'GET' ? '' : body };
}
