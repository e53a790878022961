import { decodeErrorResult, type Hex } from 'viem';
import { readChain } from '../../../shared/read-chain.ts';
import { theChain } from '../../../shared/real.ts';

/** Why the escrow refuses a payment. */
const WHY = new Map([
  ['agent not available', 'This agent is not taking tasks right now.'],
  ['currency', 'This agent does not accept this coin. Pick the other coin.'],
  ['value', 'The amount does not match. Try again for a fresh price.'],
  ['deadline', 'The deadline is not valid. Try again.'],
  ['zero', 'Something is missing in this task. Try again.'],
]);

/** Has the chain try a payment before the wallet asks for it. Where it can't be reached, the wallet decides. */
export async function rehearse(transaction: object) {
  try {
    await readChain('eth_call', transaction, 'latest');
  } catch (error) {
    const { message = '', code, data } = error as { message?: string; code?: number; data?: Hex };
    if (/insufficient/i.test(message)) throw error;
    // Not every endpoint has the code for a contract that refuses.
    if (code !== 3 && !/^execution reverted/i.test(message)) return;
    const reason = message.replace(/^execution reverted:?\s*/i, '').trim() || reasonIn(data);
    // Some other page has paid meanwhile, which the city will tell.
    if (reason === 'already hired') return;
    const why = reason ? ` (${reason})` : '';
    throw new Error(WHY.get(reason) ?? `${theChain()} refused this payment${why}. Nothing was taken.`);
  }
}

/** The contract's own words, which some endpoints only hand on as data. */
function reasonIn(data: Hex = '0x') {
  try {
    const { errorName, args } = decodeErrorResult({ data });
    return errorName === 'Error' ? String(args?.[0]) : '';
  } catch {
    return '';
  }
}
