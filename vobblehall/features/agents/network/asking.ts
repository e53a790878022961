import { confirmedByWallet, type Work } from '../confirmed-by-wallet.ts';
import { KNOWN } from './known.ts';

/** Does something that the player's wallet has to confirm. Whatever becomes of it, the Network is read anew. */
export function byWallet(label: string, button: HTMLButtonElement, work: Work) {
  return confirmedByWallet(label, button, (say) => work(say).finally(() => KNOWN.read()));
}
