import { type Doors, fields, json } from '../../http/http.ts';
import { RpcError } from './failures.ts';
import type { Node } from './node.ts';

/** Stands where a browser's wallet would, before the page's own scripts. */
export const testWallet = `<link rel="stylesheet" href="/vobblehall/look/test-wallet.css">
<script src="/vobblehall/test-wallet/provider.js"></script>`;

/** Where wallets and pages speak to the city's own chain. */
export function chainDoors(node: Node): Doors {
  return {
    async 'POST /outside/chain'(visit) {
      const { id = null, method, params } = fields(visit);
      const answer = { jsonrpc: '2.0', id };
      try {
        return json({ ...answer, result: await node.request({ method: String(method), params }) });
      } catch (error) {
        // The database names its failures in text. What is left comes from questions that make no sense.
        if (typeof (error as { code?: unknown }).code === 'string') throw error;
        const { code, message, data } =
          error instanceof RpcError ? error : new RpcError(-32602, 'invalid params');
        return json({ ...answer, error: { code, message, data } });
      }
    },
  };
}
