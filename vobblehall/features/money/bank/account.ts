import type { BankInfo } from '../../../../records/money/bank.ts';
import { rpc } from '../../../core/backend.ts';
import { cErr } from '../../../map/sync/action-errors.ts';
import { refreshScreen } from '../../../panel/screens.ts';

/** What the bank last told the player, or why it didn't, and when it was asked. */
export const BANK: { d?: BankInfo | undefined; failure?: string; at: number } = { at: 0 };

let latest = 0;

/** Asks what the player owes now; meanwhile, what is known stays. */
export async function readBank() {
  BANK.at = Date.now();
  const asked = ++latest;
  const answer = await rpc('empire_bank_me').catch(cErr);
  // An older answer may come last.
  if (asked !== latest) return;
  if (typeof answer === 'string') BANK.failure = answer;
  else BANK.d = answer;
  refreshScreen('bank');
}

/** Somebody else may be playing now. */
export function forgetBank() {
  latest++;
  BANK.d = undefined;
  BANK.at = 0;
}
