import { MAX_KORL } from '../../../../records/wallet/payments.ts';
import { rpc } from '../../../core/backend.ts';
import { whenCalled } from '../../../core/parts.ts';
import { playerKnown } from '../../../core/player.ts';
import { teamContact } from '../../../core/team.ts';
import { CERR } from '../../../map/sync/action-errors.ts';
import { ls } from '../../../shared/device.ts';
import { pts } from '../../../shared/format.ts';
import { chainName, theChain } from '../../../shared/real.ts';
import { LAST_ORDER_KEY, openPurchases } from './purchases.ts';

export const korlPay = whenCalled(() => import('./paying.ts'), 'korlPay');

const followPayments = whenCalled(() => import('./settling.ts'), 'followAll');
const endLast = whenCalled(() => import('./last-order.ts'), 'endLast');

/** Follows payments of earlier visits, and cancels the last order if it was never paid. */
export function install() {
  Object.assign(CERR, REFUSALS, {
    no_ref_in_tx: `That payment is missing its code. Contact the team.${teamContact()}`,
    amount_mismatch: `The amount that arrived does not match. Contact the team with your transaction.${teamContact()}`,
  });
  playerKnown.after('payments', () => {
    if (openPurchases().length) void followPayments();
    if (ls(LAST_ORDER_KEY, null)) void endLast();
  });
  setTimeout(readPayContract, 1500);
}

const REFUSALS = {
  not_arrived: 'This did not arrive. Check your connection and try again.',
  bad_ref: 'This order expired. Close the window and try again.',
  bad_wallet: 'Connect a wallet first.',
  wallet_had: 'The play money in this browser belongs to another account, which alone can pay with it.',
  no_pay_contract: '$KORL payments open as soon as the pay contract is live.',
  no_wallet_to_pay: 'Open Korl Zezo in your wallet app (MetaMask, Core, Rabby) to pay with $KORL.',
  no_wallet_here: 'Open Korl Zezo in your wallet app (MetaMask, Core, Rabby) for this.',
  korl_only: 'This one can only be paid in $KORL.',
  pay_korl: 'This is paid in $KORL.',
  wrong_wallet: 'Pay from the same wallet you started with.',
  price_cap: `Too high: the city never charges more than ${pts(MAX_KORL)} $KORL, and player prices can't go above the total supply.`,
  seller_no_wallet: "The owner hasn't linked a wallet, so they can't receive $KORL.",
  no_price: 'The $KORL price is not available right now.',
  price_old: 'That price has run out. Start again for a new one.',
  unpaid_orders: 'You are paying for one already. Wait until it has come, or try again in an hour.',
  short_of_korl: 'Not enough $KORL in this wallet.',
  pay_slow: "Your payment is still on its way. You don't need to pay again: it counts as soon as it arrives.",
  tx_failed: `The transaction failed on ${chainName()}.`,
  tx_timeout: `${theChain()} is slow right now. Check your wallet and try again.`,
  wrong_chain: `Your wallet is still on another network. Change it to ${chainName()} and try again.`,
};

/** Milliseconds before a retry. */
const RETRY_DELAY_MS = 15_000;

/** Reads the address of the payment contract, which may have changed since the settings were written. */
async function readPayContract() {
  const address = await rpc('empire_cfg_get', { p_key: 'citypay' }).catch(() => {
    setTimeout(readPayContract, RETRY_DELAY_MS);
  });
  if (typeof address === 'string' && /^0x[\da-f]{40}$/i.test(address))
    SETTINGS.cityPay = address.toLowerCase();
}
