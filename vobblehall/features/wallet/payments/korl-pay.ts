import { BURN } from '../../../../records/wallet/payments.ts';
import { rpc } from '../../../core/backend.ts';
import { toast } from '../../../core/message.ts';
import { verified } from '../../../core/player.ts';
import { GE } from '../../../core/wallet/provider.ts';
import { myKey } from '../../../map/plots/identity.ts';
import { CERR, cErr } from '../../../map/sync/action-errors.ts';
import { ask } from '../../../shared/ask.ts';
import { pts } from '../../../shared/format.ts';
import { payChoose } from './chooser.ts';
import { payOnce } from './one-at-a-time.ts';
import { type Order, payKorl } from './roads.ts';
import { followAll, settle } from './settling.ts';

/** What is bought, beside its kind. */
interface Wish {
  code?: string;
  listing?: number;
  x?: number;
  y?: number;
}

/**
 * Buys something that costs $KORL; what the city sells itself can be paid for in other coins too. Resolves with the
 * city's answer once the player has what was paid for, else with nothing, and the player has been told why.
 */
export async function korlPay(
  kind: string,
  wish: Wish = {},
  button?: HTMLButtonElement | null,
  success = '✅ Paid!',
  label = 'Pay',
) {
  const thing = JSON.stringify([kind, wish]);
  const refusal = whyNot();
  if (refusal) {
    toast(refusal);
    return;
  }
  return payOnce(thing, label, button, buy);

  async function buy(say: Order['say']) {
    const { code = null, listing = null, x = null, y = null } = wish;
    const asked = { p_kind: kind, p_code: code, p_listing: listing, p_x: x, p_y: y };
    const intent = await rpc('empire_korl_intent', asked);
    const purchase = { ref: intent.ref, thing, label, success, buyer: myKey() };
    const order: Order = {
      intent,
      label,
      say,
      settle: (send, chain) => settle({ ...purchase, at: Date.now(), ...(chain && { chain }) }, send, say),
    };
    const isCitys = intent.to.toLowerCase() === BURN;
    const choice = isCitys ? await payChoose(order) : await agrees(order);
    // Meanwhile the seller may have changed what is for sale.
    if (!isCitys && choice && (await rpc('empire_korl_intent', asked)).ref !== intent.ref)
      throw new Error('price_old');
    return choice === 'korl' ? payKorl(order) : choice;
  }
}

/** Goes on with what the player has paid for on an earlier visit. */
export function install() {
  Object.assign(CERR, REFUSALS);
  followAll();
  setTimeout(readPayContract, 1500);
}

const REFUSALS = {
  not_arrived: 'This did not arrive. Check your connection and try again.',
  bad_ref: 'This order expired. Close the window and try again.',
  bad_wallet: 'Connect a wallet first.',
  korl_only: 'This one is for sale in $KORL only.',
  pay_korl: 'This is paid in $KORL.',
  wrong_wallet: 'Pay from the same wallet you started with.',
  no_ref_in_tx: 'That payment is missing its code. Contact the team.',
  amount_mismatch: 'The amount that arrived does not match. Contact the team with your transaction.',
  price_cap:
    "Too high: the city never charges more than 300,000 $KORL, and player prices can't go above the total supply.",
  seller_no_wallet: "The owner hasn't linked a wallet, so they can't receive $KORL.",
  no_korl_price: 'The $KORL price is not available right now.',
  price_old: 'That price has run out. Start again for a new one.',
  short_of_korl: "There isn't enough $KORL in this wallet.",
  pay_slow: "Your payment is still on its way. You don't need to pay again: it counts as soon as it arrives.",
  tx_failed: 'The transaction failed on Avalanche.',
  tx_timeout: 'Avalanche is slow right now. Check your wallet and try again.',
  wrong_chain: 'Your wallet is still on another network. Change it to Avalanche and try again.',
};

/** The city may have moved to another contract since its settings were written. */
async function readPayContract() {
  const address = await rpc('empire_cfg_get', { p_key: 'citypay' }).catch(() => null);
  if (typeof address === 'string' && /^0x[\da-f]{40}$/i.test(address))
    SETTINGS.cityPay = address.toLowerCase();
}

function whyNot() {
  if (!verified()) return cErr('sign_in');
  if (!SETTINGS.cityPay) return '$KORL payments open as soon as the pay contract is live.';
  return GE() ? '' : 'Open Korl Zezo in your wallet app (MetaMask, Core, Rabby) to pay with $KORL.';
}

/** What a player sells is paid for in $KORL alone. */
async function agrees({ intent, label }: Order) {
  const isSure = await ask({
    title: `${label}: ${pts(intent.amount)} $KORL`,
    text: '95% goes to the seller, 3% KORLAN fee, 🔥 2% is burned.\nYour wallet will ask you to confirm. Continue?',
    yes: 'Continue',
  });
  return isSure ? 'korl' : null;
}
