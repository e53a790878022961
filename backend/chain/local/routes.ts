import { Unavailable } from '../../database/unavailable.ts';
import { need } from '../../define.ts';
import { fields, type HttpRequest, json, type Routes } from '../../http/http.ts';
import { RpcError } from './failures.ts';
import type { Node } from './node.ts';

/** Replaces the browser's wallet. Has to run before the page's own scripts. */
export const testWallet = `<link rel="stylesheet" href="/vobblehall/look/test-wallet.css">
<script src="/vobblehall/test-wallet/provider.js"></script>`;

/** Bytes per request. Calls to the city's contracts are much smaller. */
const MAX_BODY_BYTES = 20_000;

/** Wallets don't know the city's error codes, and pages choose their advice to players by these messages. */
function toRpcError(error: unknown) {
  return error instanceof Unavailable
    ? new RpcError(-32000, 'could not connect')
    : new RpcError(-32602, 'invalid params');
}

async function answer(request: Node['request'], visit: HttpRequest) {
  need(visit.body.length <= MAX_BODY_BYTES, 'too_large', 413);
  const { id = null, method, params } = fields(visit);
  const answer = { jsonrpc: '2.0', id };
  try {
    return json({ ...answer, result: await request({ method: String(method), params }) });
  } catch (error) {
    // Database errors have text codes. All other errors come from invalid requests.
    if (typeof (error as { code?: unknown }).code === 'string') throw error;
    const { code, message, data } = error instanceof RpcError ? error : toRpcError(error);
    return json({ ...answer, error: { code, message, data } });
  }
}

export function chainRoutes(city: Node['request'], ethereum: Node['request']): Routes {
  return {
    'POST /outside/chain': (visit) => answer(city, visit),
    'POST /outside/ethereum': (visit) => answer(ethereum, visit),
  };
}
