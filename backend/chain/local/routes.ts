import { Unavailable } from '../../database/unavailable.ts';
import { need } from '../../define.ts';
import { fields, json, type Routes, type Visit } from '../../http/http.ts';
import { RpcError } from './failures.ts';
import type { Node } from './node.ts';

/** Stands where a browser's wallet would, before the page's own scripts. */
export const testWallet = `<link rel="stylesheet" href="/vobblehall/look/test-wallet.css">
<script src="/vobblehall/test-wallet/provider.js"></script>`;

/** Far more than any contract of the city is told, and little enough to be read at once. */
const LARGEST = 20_000;

/** Wallets know no codes of the city's, and pages tell their players what to do by these words. */
function asAnswer(error: unknown) {
  return error instanceof Unavailable
    ? new RpcError(-32000, 'could not connect')
    : new RpcError(-32602, 'invalid params');
}

async function answer(request: Node['request'], visit: Visit) {
  need(visit.body.length <= LARGEST, 'too_large', 413);
  const { id = null, method, params } = fields(visit);
  const answer = { jsonrpc: '2.0', id };
  try {
    return json({ ...answer, result: await request({ method: String(method), params }) });
  } catch (error) {
    // The database names its failures in text. What is left comes from questions that make no sense.
    if (typeof (error as { code?: unknown }).code === 'string') throw error;
    const { code, message, data } = error instanceof RpcError ? error : asAnswer(error);
    return json({ ...answer, error: { code, message, data } });
  }
}

/** Where wallets and pages speak to the city's own chains. */
export function chainRoutes(city: Node['request'], ethereum: Node['request']): Routes {
  return {
    'POST /outside/chain': (visit) => answer(city, visit),
    'POST /outside/ethereum': (visit) => answer(ethereum, visit),
  };
}
