import { waitRc } from '../../core/wallet/chain.ts';
import { callOf, readOf } from '../../core/wallet/contracts.ts';
import { sendTransaction } from '../../core/wallet/provider.ts';
import { korlAddr } from '../../core/wallet/reads.ts';

const MAX_POLL_INTERVAL_MS = 30_000;

/**
 * Sends a transaction, and waits until the chain has confirmed it or `isDone` sees its effect. Returns undefined if the
 * hash isn't known, as some wallets never return it, or resend with another one. `onSent` runs once the wallet has
 * answered.
 */
export async function sendUntil(
  transaction: object,
  isDone: () => Promise<boolean>,
  onSent = (_hash: string) => {},
  label?: string,
) {
  let isOver = false;
  async function pollUntilDone(): Promise<undefined> {
    for (let pause = 3000; !isOver; pause = Math.min(MAX_POLL_INTERVAL_MS, 1.2 * pause)) {
      await new Promise((done) => setTimeout(done, pause));
      if (!isOver && (await isDone().catch(() => false))) return;
    }
  }
  async function confirmed() {
    const hash = await sendTransaction(transaction, label);
    // Some wallets only answer when everything is done.
    if (isOver) return hash;
    onSent(hash);
    await waitRc(hash);
    return hash;
  }
  try {
    return await Promise.race([confirmed(), pollUntilDone()]);
  } finally {
    isOver = true;
  }
}

/**
 * Approves exactly this amount of $KORL for a contract, unless it is approved already. `tell` runs before the wallet
 * asks.
 */
export async function allow(owner: string, spender: string, wei: bigint, tell: () => void) {
  const korl = korlAddr();
  const allowed = () => readOf(korl, 'korl', 'allowance', owner, spender);
  if ((await readOf(korl, 'korl', 'balanceOf', owner)) < wei) throw new Error('short_of_korl');
  if ((await allowed()) >= wei) return;
  tell();
  const data = await callOf('korl', 'approve', spender, wei);
  await sendUntil({ from: owner, to: korl, data }, async () => (await allowed()) >= wei);
}
