import { readOf } from '../../../core/wallet/contracts.ts';
import { askWallet } from '../../../core/wallet/provider.ts';
import { korlAddr } from '../../../core/wallet/reads.ts';
import { isPlayMoney } from '../../../shared/real.ts';

/** Returns the balance of play money. Null before the first payment, and with a real wallet. */
export async function playKorl() {
  if (!isPlayMoney()) return null;
  try {
    const [account] = await askWallet<string[]>('eth_accounts');
    return account ? Number((await readOf(korlAddr(), 'korl', 'balanceOf', account)) / 10n ** 18n) : null;
  } catch {
    return null;
  }
}
