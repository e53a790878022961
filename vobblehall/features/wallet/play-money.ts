import { handle, verified } from '../../core/player.ts';
import { pzWallet } from '../../core/wallet/provider.ts';
import { kv } from '../../panel/label-row.ts';
import { el } from '../../shared/elements.ts';

const LOADING = '…';

/** The last known balance of a player. Empty if the wallet in this browser belongs to another one. */
let cached = { player: handle(), text: LOADING };

/** Shows what the player can pay with, in cities with play money. Real wallets show their balance themselves. */
export function showPlayMoney(parent: HTMLElement) {
  const { testWallet } = globalThis;
  if (!testWallet || !verified()) return;
  if (cached.player !== handle()) cached = { player: handle(), text: LOADING };
  const last = cached;
  const box = el('div');
  const balance = el('span');
  kv(box, 'You have', balance);
  parent.append(box);
  const show = () => {
    balance.textContent = last.text;
    box.hidden = !last.text;
  };
  // The panel is often rebuilt, and would jump if the row appeared late.
  show();
  // Players get their play money when they first connect.
  pzWallet()
    .then(testWallet.balance)
    .catch(() => (last.text === LOADING ? '' : last.text))
    .then((text) => {
      last.text = text;
      show();
    });
}
