import { confirmedByWallet, type WalletTask } from '../confirmed-by-wallet.ts';
import { NETWORK_DATA } from './network-data.ts';

/** Runs `confirmedByWallet`, and reloads the Agent Network afterwards, even if it failed. */
export function runWithWallet(label: string, button: HTMLButtonElement, work: WalletTask) {
  return confirmedByWallet(label, button, (say) => work(say).finally(() => NETWORK_DATA.read()));
}
