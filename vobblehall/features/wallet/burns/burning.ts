import { BURN } from '../../../../records/wallet/payments.ts';
import { once } from '../../../core/backend.ts';
import { rephrase, textOf } from '../../../core/errors.ts';
import { avaxChain } from '../../../core/wallet/chain.ts';
import { callOf, readOf } from '../../../core/wallet/contracts.ts';
import { isCancelled, pzWallet, sendTransaction } from '../../../core/wallet/provider.ts';
import { korlAddr } from '../../../core/wallet/reads.ts';
import { ZEZO } from '../../../map/state.ts';
import { cityErr } from '../../../map/sync/action-errors.ts';
import { say } from '../../../shared/elements.ts';
import { chainName } from '../../../shared/real.ts';
import { typedWei } from '../../../shared/wei.ts';
import { burnRedeem, claimBurn } from './redeeming.ts';
import { storeBurn } from './sent-burns.ts';

/** Milliseconds between two checks for a burn that the wallet hasn't reported. */
const POLL_INTERVAL_MS = 10_000;

/** Burns the typed amount at the price that was shown. Reports the progress in `line`. */
export async function burnKorl(amount: string, button: HTMLButtonElement, line: HTMLElement, price: number) {
  const wei = typedWei(amount);
  if (!wei) return say(line, 'Enter an amount of $KORL.', 'dn');
  button.disabled = true;
  button.ariaBusy = 'true';
  try {
    const tx = await send(wei, line, price);
    // The burn may count even if the next request fails. Clearing the amount keeps a second press from burning it
    // again.
    ZEZO.burnAmt = '';
    say(line, `🔥 Burning on ${chainName()}… this takes a few seconds.`);
    // `burnRedeem` reports failures itself.
    await burnRedeem(tx, line).catch(() => {});
  } catch (error) {
    say(line, reasonOf(error), 'dn');
  } finally {
    button.disabled = false;
    button.ariaBusy = null;
  }
}

async function send(wei: bigint, line: HTMLElement, price: number) {
  say(line, 'Preparing your burn…');
  const { code } = await once('empire_burn_intent', {
    p_mode: ZEZO.burnMode ?? 'coins',
    p_price: price || null,
  });
  say(line, 'Connect your wallet…');
  const from = await pzWallet();
  await avaxChain();
  if ((await readOf(korlAddr(), 'korl', 'balanceOf', from)) < wei) throw new Error('low_balance');
  say(line, 'Confirm the burn in your wallet…');
  const data = `${await callOf('korl', 'transfer', BURN, wei)}${code}`;
  const answered = new AbortController();
  const sent = sendTransaction({ from, to: korlAddr(), data }, 'Burn $KORL');
  const tx = await Promise.race([sent.finally(() => answered.abort()), pollForBurn(code, answered.signal)]);
  storeBurn({ tx, code, at: Date.now() });
  return tx;
}

/** Asks the server for the transaction, as some wallets never return its hash. */
async function pollForBurn(code: string, answered: AbortSignal) {
  let tx = '';
  while (!tx && !answered.aborted) {
    await new Promise((done) => setTimeout(done, POLL_INTERVAL_MS));
    if (!answered.aborted)
      tx = await claimBurn({ code }).then(
        (burn) => burn.tx,
        () => '',
      );
  }
  return tx;
}

const reasons: [codes: RegExp, text: string][] = [
  [/low_balance/, "You don't have that much $KORL in this wallet."],
  [/no_(korl_)?price/, 'The $KORL price is not available right now. Try again later.'],
  [/too_many/, 'Too many open burns. Wait a bit and try again.'],
];

function reasonOf(error: unknown) {
  const text = textOf(error);
  if (isCancelled(error)) return 'You cancelled the burn.';
  const message = reasons.find(([codes]) => codes.test(text))?.[1];
  return message ?? cityErr(error) ?? rephrase(error) ?? 'The burn failed. Try again.';
}
