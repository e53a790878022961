import type { VM } from '@ethereumjs/vm';

export const GAS_PRICE = 25_000_000_000n;
export const BLOCK_GAS = 10_000_000n;
/** A question costs nothing, and holds up the whole server. Opening an agent's wallet, the dearest one, takes 240,000. */
export const QUESTION_GAS = 400_000n;

/** What the machine has for signatures and other points on curves, by its places. */
const CURVES = [1, 6, 7, 8, 9].map((place) => String(place).padStart(40, '0'));
const DEARER = 10n;

/** In JavaScript, these take far longer than the gas that they cost elsewhere. Gas is what ends a question here. */
export function chargeForTime({ evm: { precompiles } }: VM) {
  for (const place of CURVES) {
    const work = precompiles.get(place);
    if (!work) continue;
    precompiles.set(place, async (input) => {
      const result = await work(input);
      return { ...result, executionGasUsed: result.executionGasUsed * DEARER };
    });
  }
}
