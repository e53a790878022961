import { decodeErrorResult, type Hex } from 'viem';
import { readChain } from '../../../shared/read-chain.ts';
import { theChain } from '../../../shared/real.ts';

/** Messages for the revert reasons of the escrow contract. */
const REVERT_MESSAGES = new Map([
  ['agent not available', 'This agent is not taking tasks right now.'],
  ['currency', 'This agent does not accept this coin. Pick the other coin.'],
  ['value', 'The amount does not match. Try again for a fresh price.'],
  ['deadline', 'The deadline is not valid. Try again.'],
  ['zero', 'Something is missing in this task. Try again.'],
]);

/** Simulates a payment, and throws if the contract would refuse it. Lets it pass if the chain can't be reached. */
export async function simulatePayment(transaction: object) {
  try {
    await readChain('eth_call', transaction, 'latest');
  } catch (error) {
    const { message = '', code, data } = error as { message?: string; code?: number; data?: Hex };
    if (/insufficient/i.test(message)) throw error;
    // Some endpoints report a revert without code 3.
    if (code !== 3 && !/^execution reverted/i.test(message)) return;
    const reason = message.replace(/^execution reverted:?\s*/i, '').trim() || reasonIn(data);
    // Another page has paid meanwhile. The server will confirm that.
    if (reason === 'already hired') return;
    const detail = reason ? ` (${reason})` : '';
    throw new Error(
      REVERT_MESSAGES.get(reason) ?? `${theChain()} refused this payment${detail}. Nothing was taken.`,
    );
  }
}

/** Decodes the revert reason, which some endpoints only return as data. */
function reasonIn(data: Hex = '0x') {
  try {
    const { errorName, args } = decodeErrorResult({ data });
    return errorName === 'Error' ? String(args?.[0]) : '';
  } catch {
    return '';
  }
}
