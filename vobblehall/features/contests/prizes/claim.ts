import type { OwnPrize } from '../../../../records/contests/prizes.ts';
import { CLAIMS_FROM } from '../../../../records/week.ts';
import { confetti } from '../../../core/confetti.ts';
import { prizes } from '../../../core/page/page-calls.ts';
import { bell } from '../../../core/sounds.ts';
import { avaxChain } from '../../../core/wallet/chain.ts';
import { callOf } from '../../../core/wallet/contracts.ts';
import { isCancelled, pzWallet } from '../../../core/wallet/provider.ts';
import { readChain } from '../../../core/wallet/reads.ts';
import { cityErr } from '../../../map/sync/action-errors.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { el, say } from '../../../shared/elements.ts';
import { sendUntil } from '../../wallet/transactions.ts';
import { pzShort } from './pot.ts';

const TOO_EARLY = '085de625';
const EXPIRED_SELECTOR = '82a49d9e';
const OPENS_SATURDAY = `Opens Sat ${CLAIMS_FROM}:00`;
const CLAIMED = 'Claimed ✓';
/** The JSON-RPC error code for refusals by a contract. */
const REVERTED_CODE = 3;

/** Adds the winner's letter, the claim button, and a line for its progress. */
export function claimButton(parent: HTMLElement, prize: OwnPrize, amount: string) {
  parent.append(el('p', 'bletter', prize.letter.replace('{prize}', amount)));
  const line = el('p');
  line.role = 'status';
  const button = v3Btn(parent, 'Claim', () => pzClaim(prize, button, line), 'coin');
  parent.append(line);
  void closedReason(prize).then(
    (reason) => reason && close(button, reason),
    () => {},
  );
}

async function claimOf({ wallet, chain_week, salt }: OwnPrize) {
  const data = await callOf('prizeVault', 'claim', BigInt(chain_week), `0x${salt.replace(/^0x/, '')}`);
  return { from: wallet, to: SETTINGS.prizeVault, data };
}

/** Returns why the vault would refuse the claim, or undefined if it wouldn't. Throws if the vault can't be reached. */
async function closedReason(prize: OwnPrize) {
  const claim = await claimOf(prize);
  try {
    await readChain('eth_call', claim, 'latest');
  } catch (error) {
    const { code, data, message } = error as { code?: number; data?: unknown; message?: string };
    if (code !== REVERTED_CODE) throw error;
    const reason = `${data || message}`;
    if (reason.includes(TOO_EARLY)) return OPENS_SATURDAY;
    return reason.includes(EXPIRED_SELECTOR) ? 'Expired' : CLAIMED;
  }
}

function close(button: HTMLButtonElement, reason: string) {
  button.disabled = true;
  button.textContent = reason;
  // There is no prize left to claim.
  if (reason !== OPENS_SATURDAY) button.parentElement?.querySelector('.bletter')?.remove();
}

async function pzClaim(prize: OwnPrize, button: HTMLButtonElement, line: HTMLElement) {
  button.disabled = true;
  button.ariaBusy = 'true';
  try {
    say(line, 'Connect your wallet…');
    if ((await pzWallet()) !== prize.wallet.toLowerCase()) throw new Error('wrong_wallet');
    await avaxChain();
    const closed = await closedReason(prize);
    if (closed) {
      say(line, '');
      return close(button, closed);
    }
    say(line, 'Confirm the claim in your wallet…');
    await sendUntil(
      await claimOf(prize),
      async () => (await closedReason(prize)) === CLAIMED,
      () => say(line, 'On its way. This takes a few seconds…'),
    );
    close(button, CLAIMED);
    say(line, 'Claimed! The AVAX is on its way to your wallet.', 'up');
    bell();
    confetti();
    setTimeout(prizes, 8000);
  } catch (error) {
    say(line, whyNot(error, prize.wallet), 'dn');
    button.disabled = false;
  } finally {
    button.ariaBusy = null;
  }
}

function whyNot(error: unknown, winner: string) {
  if ((error as Error)?.message === 'wrong_wallet')
    return `Switch to the wallet that won (${pzShort(winner)}) in your wallet app.`;
  if (/insufficient|funds/i.test(String((error as Error)?.message)))
    return 'Your wallet needs a little AVAX for the fee of the chain.';
  if (isCancelled(error)) return 'You cancelled the claim.';
  return cityErr(error) ?? 'Claim failed. Try again later.';
}
