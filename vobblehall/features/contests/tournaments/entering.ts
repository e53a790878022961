/** Pays entries from the player's wallet, and claims refunds for cancelled tournaments. */

import {
  growthRules,
  potPrizes,
  potRules,
  type Tourney,
  type TourneyList,
} from '../../../../records/contests/tournaments.ts';
import { once } from '../../../core/backend.ts';
import { rephrase } from '../../../core/errors.ts';
import { toast } from '../../../core/message.ts';
import { verified } from '../../../core/player.ts';
import { sfx } from '../../../core/sounds.ts';
import { avaxChain, waitRc } from '../../../core/wallet/chain.ts';
import { callOf } from '../../../core/wallet/contracts.ts';
import { callWallet, GE, isCancelled, pzWallet } from '../../../core/wallet/provider.ts';
import { myKey } from '../../../map/plots/identity.ts';
import { ZEZO } from '../../../map/state.ts';
import { cErr } from '../../../map/sync/action-errors.ts';
import { refuse } from '../../../map/sync/refusing.ts';
import { coins } from '../../../panel/coins.ts';
import { ask } from '../../../shared/ask.ts';
import { callEdgeFunction } from '../../../shared/edge.ts';
import { pts } from '../../../shared/format.ts';
import { chainName } from '../../../shared/real.ts';
import { isHolder } from '../../markets/deeds/chain-deal.ts';
import { payOnce } from '../../wallet/payments/one-at-a-time.ts';
import { sendPayment } from '../../wallet/payments/payment-methods.ts';
import { isPending } from '../../wallet/payments/purchases.ts';
import { settle } from '../../wallet/payments/settling.ts';
import { allow } from '../../wallet/transactions.ts';
import { ENTRY_FUNCTION } from './entries.ts';
import { kindOf, playersText } from './kinds.ts';

const LABEL = 'Tournament entry';
const NO_WALLET = 'Open Korl Zezo in your wallet app (MetaMask, Core, Rabby, KORL Wallet) to pay with $KORL.';

function purchaseKeyOf({ id }: Tourney) {
  return `tournament ${id}`;
}

/** Whether the player has paid, but the city hasn't confirmed the entry yet. */
export function isPaymentPending(tournament: Tourney) {
  return isPending(purchaseKeyOf(tournament));
}

export async function tnyEnter(tournament: Tourney, list?: TourneyList, button?: HTMLButtonElement) {
  if (!verified()) return refuse('sign_in');
  const refusal = whyNot(list);
  if (refusal) return toast(refusal);
  await payOnce(purchaseKeyOf(tournament), LABEL, button, async (say, stopped) => {
    const { contract, wei, tid, ref } = await once('tourney_intent', { p_tid: tournament.id });
    const to = contract.toLowerCase();
    const due = BigInt(wei.split('.')[0] ?? 0);
    if (!(await confirmEntry(tournament, Number(due) / 1e18))) return null;
    say('Connect your wallet…');
    const from = await pzWallet();
    stopped.throwIfAborted();
    await avaxChain();
    await allow(from, to, due, () => {
      stopped.throwIfAborted();
      say('Step 1 of 2: allow the tournament contract to take the entry…');
    });
    // The player may have entered on another page meanwhile, or entries may have closed.
    await once('tourney_intent', { p_tid: tournament.id, p_ref: ref });
    say('Confirm your entry in your wallet…');
    const data = await callOf('tournaments', 'enter', BigInt(tid), due, `0x${ref}`);
    const entry = {
      ref,
      thing: purchaseKeyOf(tournament),
      label: LABEL,
      buyer: myKey(),
      at: Date.now(),
      door: ENTRY_FUNCTION,
      success: '🏆 You are in! Good luck.',
      amends: 'Its part of the pot goes back to your wallet when the tournament is over.',
    };
    const send = () => sendPayment({ from, to, data }, { label: LABEL, stopped });
    return settle(entry, send, say, `Entry sent. Waiting for ${chainName()}…`);
  });
}

function whyNot(list?: TourneyList) {
  if (!list?.contract) return cErr('tourney_not_live');
  return GE() ? '' : NO_WALLET;
}

function confirmEntry(tournament: Tourney, korl: number) {
  const { kind, fee_usd } = tournament;
  const title = kindOf(kind).title.replace(/( tournament)?$/, ' tournament');
  const isSmall = kind === 'growth' && ZEZO.me && ZEZO.me.value < growthRules.smallest;
  const size = isSmall ? ` Your empire counts as ${coins(growthRules.smallest)}.` : '';
  return ask({
    title: `${title}: entry ${pts(korl)} $KORL (about $${fee_usd}).`,
    text: `${playersText(tournament)} Only who scores can win.${size}\n\n${potRules.stake}% goes into the prize pot, ${potRules.treasury}% to the KORLAN treasury, ${potRules.burned}% is burned.\nTop ${potPrizes.length} win ${potPrizes.join('% / ')}% of the pot. Too few players: you can take your pot part back. The other ${100 - potRules.stake}% never come back.\n\nYour wallet will ask you to confirm. Continue?`,
    yes: 'Continue',
  });
}

/** Returns whether the refund has arrived. */
export async function tnyRefund({ id, refund = '' }: Tourney, list?: TourneyList) {
  if (!GE() || !list?.contract) {
    toast('Open Korl Zezo in your wallet app to take your refund.');
    return false;
  }
  try {
    const from = await pzWallet();
    if (!isHolder(from, refund)) return false;
    await avaxChain();
    const data = await callOf('tournaments', 'refund', BigInt(id));
    const transaction = { from, to: list.contract, data };
    const tx = await callWallet<string>('eth_sendTransaction', transaction);
    toast(`Refund sent. Waiting for ${chainName()}…`);
    await waitRc(tx);
    // The server would find the transaction itself, but only some seconds later.
    await callEdgeFunction(ENTRY_FUNCTION, { tx }).catch(() => {});
    toast('✅ Your part of the pot is back in your wallet.');
    sfx('cash');
    return true;
  } catch (error) {
    toast(whyNoRefund(error));
    return false;
  }
}

function whyNoRefund(error: unknown) {
  if (isCancelled(error)) return 'You cancelled.';
  const text = String((error as Error | null)?.message ?? error);
  if (/nothing/i.test(text)) return 'Nothing to refund for this wallet (refunds go to the wallet that paid).';
  return rephrase(error) ?? `The refund failed: ${text.slice(0, 80)}`;
}
