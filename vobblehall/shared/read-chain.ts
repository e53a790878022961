/** Milliseconds until the next endpoint is tried. */
const TIMEOUT_MS = 8000;
/** The error code of a call that the contract refuses. All endpoints would answer the same. */
const REVERTED_CODE = 3;

/** The addresses to read the chain from, in order of preference. */
export function endpoints() {
  return SETTINGS.chainRpc.split(',').map((address) => new URL(address.trim(), location.href).href);
}

/**
 * Reads from the chain itself: the wallet may be on another one, or ask the player first. Errors have the chain's
 * `code`, and the contract's reason as `data`.
 */
export async function readChain<Answer>(method: string, ...params: unknown[]): Promise<Answer> {
  let failure: unknown;
  for (const endpoint of endpoints()) {
    try {
      return await readAt(endpoint, method, ...params);
    } catch (error) {
      if ((error as { code?: number }).code === REVERTED_CODE) throw error;
      failure = error;
    }
  }
  throw failure;
}

/** Reads from any chain by one of its endpoints. */
export async function readAt<Answer>(
  endpoint: string,
  method: string,
  ...params: unknown[]
): Promise<Answer> {
  const answer = await fetch(endpoint, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify({ jsonrpc: '2.0', id: 1, method, params }),
    signal: AbortSignal.timeout(TIMEOUT_MS),
  });
  const { result, error } = await answer.json();
  if (error) throw Object.assign(new Error(error.message), error);
  // Every valid JSON-RPC response has one of the two.
  if (result === undefined) throw new Error(`The chain's endpoint answered ${answer.status}.`);
  return result;
}
