import { waitRc } from '../../core/wallet/chain.ts';
import { callOf, readOf } from '../../core/wallet/contracts.ts';
import { askWallet } from '../../core/wallet/provider.ts';
import { korlAddr } from '../../core/wallet/reads.ts';

const SLOWEST = 30_000;

/**
 * Has the wallet send a transaction and waits until its work is done, as the chain shows. Some wallets send and never
 * say so, or send again under another hash; then there is none to return. `onSent` runs once the wallet has answered.
 */
export async function sendUntil(
  transaction: object,
  isDone: () => Promise<boolean>,
  onSent = (_hash: string) => {},
) {
  let isOver = false;
  async function seen(): Promise<undefined> {
    for (let pause = 3000; !isOver; pause = Math.min(SLOWEST, 1.2 * pause)) {
      await new Promise((done) => setTimeout(done, pause));
      if (!isOver && (await isDone().catch(() => false))) return;
    }
  }
  async function confirmed() {
    const hash = await askWallet<string>('eth_sendTransaction', transaction);
    // Some wallets answer once all is done.
    if (isOver) return hash;
    onSent(hash);
    await waitRc(hash);
    return hash;
  }
  try {
    return await Promise.race([confirmed(), seen()]);
  } finally {
    isOver = true;
  }
}

/** Lets a contract take exactly that much $KORL, unless it may already. `tell` runs before the wallet asks. */
export async function allow(owner: string, spender: string, wei: bigint, tell: () => void) {
  const korl = korlAddr();
  const allowed = () => readOf(korl, 'korl', 'allowance', owner, spender);
  if ((await readOf(korl, 'korl', 'balanceOf', owner)) < wei) throw new Error('short_of_korl');
  if ((await allowed()) >= wei) return;
  tell();
  const data = await callOf('korl', 'approve', spender, wei);
  await sendUntil({ from: owner, to: korl, data }, async () => (await allowed()) >= wei);
}
