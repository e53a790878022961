import { textOf } from '../../../core/errors.ts';
import { myKey } from '../../../map/plots/identity.ts';
import { sendUntil } from '../transactions.ts';
import { CHAIN, forgetPurchase, keepPurchase, type Purchase } from './purchases.ts';
import { followAll } from './settling.ts';

/**
 * Has the wallet send what nobody should send twice, and waits until it is done. When the page is closed meanwhile, the
 * next visit tells by `success` that it has come.
 */
export async function sendOnce(
  { thing, success }: { thing: string; success: string },
  transaction: object,
  isDone: () => Promise<boolean>,
  onSent: () => void,
) {
  let sent = '';
  const keep = (hash: string) => {
    sent = hash;
    keepDeal({ thing, success, tx: hash });
    onSent();
  };
  try {
    const hash = await sendUntil(transaction, isDone, keep);
    forgetPurchase(sent);
    return hash;
  } catch (error) {
    // It may still come, and is told then.
    if (textOf(error) === 'tx_timeout') followAll();
    else forgetPurchase(sent);
    throw error;
  }
}

/** Remembers what a wallet has sent without an order of the city, such as a deal with a deed: the chain tells its end. */
function keepDeal({ thing, success, tx }: Pick<Purchase, 'thing' | 'success'> & { tx: string }) {
  const deal = { ref: tx, tx, thing, label: success, success };
  keepPurchase({ ...deal, buyer: myKey(), at: Date.now(), door: CHAIN });
}
