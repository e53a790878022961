import { textOf } from '../../../core/errors.ts';
import { myKey } from '../../../map/plots/identity.ts';
import { sendUntil } from '../transactions.ts';
import { CHAIN, forgetPurchase, type Purchase, storePurchase } from './purchases.ts';
import { followAll } from './settling.ts';

/**
 * Sends a transaction that mustn't be sent twice, and waits until it is done. If the page is closed meanwhile, the next
 * visit reports `success`.
 */
export async function sendOnce(
  { thing, label, success }: { thing: string; label?: string; success: string },
  transaction: object,
  isDone: () => Promise<boolean>,
  onSent: () => void,
) {
  let sent = '';
  const storeSent = (hash: string) => {
    sent = hash;
    storeDeal({ thing, success, tx: hash });
    onSent();
  };
  try {
    const hash = await sendUntil(transaction, isDone, storeSent, label);
    forgetPurchase(sent);
    return hash;
  } catch (error) {
    // The transaction may still be confirmed, which is then reported.
    if (textOf(error) === 'tx_timeout') followAll();
    else forgetPurchase(sent);
    throw error;
  }
}

/**
 * Stores a transaction without an order on the server, such as a deal with a deed. Its result is read from the chain.
 */
function storeDeal({ thing, success, tx }: Pick<Purchase, 'thing' | 'success'> & { tx: string }) {
  const deal = { ref: tx, tx, thing, label: success, success };
  storePurchase({ ...deal, buyer: myKey(), at: Date.now(), door: CHAIN });
}
