import { verified } from '../../core/player.ts';
import { pzWallet } from '../../core/wallet/provider.ts';
import { kv } from '../../panel/label-row.ts';
import { el } from '../../shared/elements.ts';

/** Shows what the player can pay with, in cities with play money. Real wallets show their balance themselves. */
export function showPlayMoney(parent: HTMLElement) {
  const { testWallet } = globalThis;
  if (!testWallet || !verified()) return;
  const box = el('div');
  const balance = el('span', null, '…');
  kv(box, 'You have', balance);
  parent.append(box);
  // Players get their play money when they first connect.
  pzWallet()
    .then(testWallet.balance)
    .then(
      (text) => {
        balance.textContent = text;
      },
      () => box.remove(),
    );
}
