import { BURN, korlSale } from '../../../../records/wallet/payments.ts';
import { once } from '../../../core/backend.ts';
import { pzWallet } from '../../../core/wallet/provider.ts';
import { myKey } from '../../../map/plots/identity.ts';
import { ask } from '../../../shared/ask.ts';
import { pts } from '../../../shared/format.ts';
import { isPlayMoney } from '../../../shared/real.ts';
import { canPayKorl } from '../wallet-here.ts';
import { payChoose } from './chooser.ts';
import { endLast, markOrderOpen } from './last-order.ts';
import { payOnce } from './one-at-a-time.ts';
import { type Order, payKorl } from './payment-methods.ts';
import { settle } from './settling.ts';

/** A progress message only appears after this many milliseconds. */
const MESSAGE_DELAY_MS = 1000;

interface PurchaseArgs {
  code?: string;
  listing?: number;
  x?: number;
  y?: number;
}

/**
 * Buys something for $KORL, or for other coins if the city sells it. Returns the server's answer after the delivery,
 * and reports failures itself. `purchaseKey` identifies the purchase if its arguments change with every attempt, as for
 * a house that is still being drawn.
 */
export async function korlPay(
  kind: string,
  purchaseArgs: PurchaseArgs = {},
  button?: HTMLButtonElement | null,
  success = '✅ Paid!',
  label = 'Pay',
  purchaseKey = JSON.stringify([kind, purchaseArgs]),
) {
  if (!canPayKorl()) return;
  return payOnce(purchaseKey, label, button, buy);

  async function buy(say: Order['say'], stopped: AbortSignal) {
    const { code = null, listing = null, x = null, y = null } = purchaseArgs;
    const args = { p_kind: kind, p_code: code, p_listing: listing, p_x: x, p_y: y };
    // Not every button shows that it is busy.
    const busyTimer = setTimeout(() => say('One moment…'), MESSAGE_DELAY_MS);
    await endLast();
    const price = async () => {
      // The play-money wallet connects without a prompt. If it belongs to another player, this fails before the choice
      // of payment.
      if (isPlayMoney()) await pzWallet();
      return once('empire_korl_intent', args);
    };
    const intent = await price().finally(() => clearTimeout(busyTimer));
    say('');
    const end = markOrderOpen(intent.ref, stopped);
    const purchase = { ref: intent.ref, thing: purchaseKey, label, success, buyer: myKey() };
    const order: Order = {
      intent,
      args,
      label,
      say,
      stopped,
      settle: (send, chain) => settle({ ...purchase, at: Date.now(), ...(chain && { chain }) }, send, say),
    };
    try {
      stopped.throwIfAborted();
      const isSoldByCity = intent.to.toLowerCase() === BURN;
      const choice = isSoldByCity ? await payChoose(order) : await confirmPrice(order);
      return choice === 'korl' ? await payKorl(order) : choice;
    } finally {
      void end();
    }
  }
}

/** What a player sells is paid for in $KORL alone. */
async function confirmPrice({ intent, label }: Order) {
  const isSure = await ask({
    title: `${label}: ${pts(intent.amount)} $KORL`,
    text: `${korlSale.seller}% goes to the seller, ${korlSale.treasury}% KORLAN fee, 🔥 ${korlSale.burned}% is burned.\nYour wallet will ask you to confirm. Continue?`,
    yes: 'Continue',
  });
  return isSure ? 'korl' : null;
}
