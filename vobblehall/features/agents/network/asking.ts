import { confirmedByWallet, type Work } from '../confirmed-by-wallet.ts';
import { NETWORK_DATA } from './network-data.ts';

/** Runs `confirmedByWallet`, and reloads the Agent Network afterwards, even if it failed. */
export function byWallet(label: string, button: HTMLButtonElement, work: Work) {
  return confirmedByWallet(label, button, (say) => work(say).finally(() => NETWORK_DATA.read()));
}
