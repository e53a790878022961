/** An endpoint that doesn't answer must not keep the others from it. */
const PATIENCE = 8000;
/** A contract refused the call, and would do so everywhere. */
const REVERTED = 3;

/** Where the chain is read, the first choice first. */
export function endpoints() {
  return SETTINGS.chainRpc.split(',').map((address) => new URL(address.trim(), location.href).href);
}

/**
 * Asks the chain itself: the wallet may be on another one, and would ask the player first. A refusal has the chain's
 * `code`, and the contract's own reason as `data`.
 */
export async function readChain<Answer>(method: string, ...params: unknown[]): Promise<Answer> {
  let failure: unknown;
  for (const endpoint of endpoints()) {
    try {
      return await readAt(endpoint, method, ...params);
    } catch (error) {
      if ((error as { code?: number }).code === REVERTED) throw error;
      failure = error;
    }
  }
  throw failure;
}

/** Asks any chain at one of its endpoints. */
export async function readAt<Answer>(
  endpoint: string,
  method: string,
  ...params: unknown[]
): Promise<Answer> {
  const answer = await fetch(endpoint, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify({ jsonrpc: '2.0', id: 1, method, params }),
    signal: AbortSignal.timeout(PATIENCE),
  });
  const { result, error } = await answer.json();
  if (error) throw Object.assign(new Error(error.message), error);
  // Without either, it is no answer of a chain.
  if (result === undefined) throw new Error(`The chain's endpoint answered ${answer.status}.`);
  return result;
}
