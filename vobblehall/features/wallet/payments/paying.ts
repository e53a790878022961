import { BURN } from '../../../../records/wallet/payments.ts';
import { once } from '../../../core/backend.ts';
import { myKey } from '../../../map/plots/identity.ts';
import { pts } from '../../../shared/format.ts';
import { mayPayKorl } from '../wallet-here.ts';
import { payChoose } from './chooser.ts';
import { endLast, noteOrder } from './last-order.ts';
import { payOnce } from './one-at-a-time.ts';
import { playKorl } from './purse.ts';
import { agreesToPay, type Order, payKorl } from './roads.ts';
import { settle } from './settling.ts';

/** A progress message only appears after this many milliseconds. */
const SOON = 1000;

interface Wish {
  code?: string;
  listing?: number;
  x?: number;
  y?: number;
}

/**
 * Buys something for $KORL, or for other coins if the city sells it. Returns the server's answer after the delivery,
 * and reports failures itself. `thing` identifies the purchase if its arguments change with every attempt, as for a
 * house that is still being drawn.
 */
export async function korlPay(
  kind: string,
  wish: Wish = {},
  button?: HTMLButtonElement | null,
  success = '✅ Paid!',
  label = 'Pay',
  thing = JSON.stringify([kind, wish]),
) {
  if (!mayPayKorl()) return;
  return payOnce(thing, label, button, buy);

  async function buy(say: Order['say'], stopped: AbortSignal) {
    const { code = null, listing = null, x = null, y = null } = wish;
    const asked = { p_kind: kind, p_code: code, p_listing: listing, p_x: x, p_y: y };
    // Not every button shows that it is busy.
    const sign = setTimeout(() => say('One moment…'), SOON);
    await endLast();
    const [intent, purse] = await Promise.all([once('empire_korl_intent', asked), playKorl()]).finally(() =>
      clearTimeout(sign),
    );
    say('');
    const end = noteOrder(intent.ref, stopped);
    const purchase = { ref: intent.ref, thing, label, success, buyer: myKey() };
    const order: Order = {
      intent,
      wish: asked,
      label,
      say,
      stopped,
      settle: (send, chain) => settle({ ...purchase, at: Date.now(), ...(chain && { chain }) }, send, say),
    };
    try {
      stopped.throwIfAborted();
      const isCitys = intent.to.toLowerCase() === BURN;
      const choice = isCitys ? await payChoose(order, purse) : await agrees(order, purse);
      return choice === 'korl' ? await payKorl(order) : choice;
    } finally {
      void end();
    }
  }
}

/** Asks the player to confirm the price of another player's offer. It can only be paid in $KORL. */
async function agrees({ intent, label }: Order, purse: number | null) {
  if (purse !== null && purse < Number(intent.amount)) throw new Error('short_of_korl');
  const has = purse === null ? '' : `You have ${pts(purse)} $KORL.\n`;
  const isSure = await agreesToPay(
    `${label}: ${pts(intent.amount)} $KORL`,
    `${has}95% goes to the seller, 3% KORLAN fee, 🔥 2% is burned.\nYour wallet will ask you to confirm. Continue?`,
  );
  return isSure ? 'korl' : null;
}
