import type { VM } from '@ethereumjs/vm';

export const GAS_PRICE = 25_000_000_000n;
export const BLOCK_GAS = 10_000_000n;
/** Limits read-only calls, which are free but block the server. Opening an agent's wallet takes the most, 240,000. */
export const CALL_GAS_LIMIT = 400_000n;

/** The addresses of the precompiled contracts for signatures and elliptic curves. */
const CURVE_PRECOMPILES = [1, 6, 7, 8, 9].map((place) => String(place).padStart(40, '0'));
const CURVE_GAS_FACTOR = 10n;

/**
 * Raises their gas tenfold. In JavaScript they take far longer than elsewhere, and only gas limits the time of a call.
 */
export function chargeForTime({ evm: { precompiles } }: VM) {
  for (const place of CURVE_PRECOMPILES) {
    const work = precompiles.get(place);
    if (!work) continue;
    precompiles.set(place, async (input) => {
      const result = await work(input);
      return { ...result, executionGasUsed: result.executionGasUsed * CURVE_GAS_FACTOR };
    });
  }
}
