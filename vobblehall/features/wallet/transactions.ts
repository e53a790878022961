import { waitRc } from '../../core/wallet/chain.ts';
import { askWallet } from '../../core/wallet/provider.ts';
import { korlAddr, v3Call } from '../../core/wallet/reads.ts';
import { hex64 } from '../../shared/wei.ts';

const SLOWEST = 30_000;

/**
 * Has the wallet send a transaction and waits until its work is done, as the chain shows. Some wallets send and never
 * say so, or send again under another hash; then there is none to return. `onSent` runs once the wallet has answered.
 */
export async function sendUntil(transaction: object, isDone: () => Promise<boolean>, onSent = () => {}) {
  let isOver = false;
  async function seen(): Promise<undefined> {
    for (let pause = 3000; !isOver; pause = Math.min(SLOWEST, 1.2 * pause)) {
      await new Promise((done) => setTimeout(done, pause));
      if (!isOver && (await isDone().catch(() => false))) return;
    }
  }
  async function confirmed() {
    const hash = await askWallet<string>('eth_sendTransaction', transaction);
    onSent();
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
  const read = async (data: string) => amountIn(await v3Call(korl, data));
  const allowed = () => read(`0xdd62ed3e${hex64(owner)}${hex64(spender)}`);
  if ((await read(`0x70a08231${hex64(owner)}`)) < wei) throw new Error('short_of_korl');
  if ((await allowed()) >= wei) return;
  tell();
  const data = `0x095ea7b3${hex64(spender)}${hex64(wei)}`;
  await sendUntil({ from: owner, to: korl, data }, async () => (await allowed()) >= wei);
}

function amountIn(answer: string) {
  return answer.length > 2 ? BigInt(answer) : 0n;
}
