/** What the contracts that hold locked $KORL know, read from the chain itself: the wallet may be on another one. */
import { pzWords, v3Call } from '../../../core/wallet/reads.ts';
import { hex64 } from '../../../shared/wei.ts';

export interface Lock {
  contract: string;
  id: bigint;
  owner: string;
  korl: number;
  /** When it can be taken back, in milliseconds. */
  end: number;
}

export async function lockIds(contract: string, owner: string) {
  const [, count = 0n, ...ids] = pzWords(await v3Call(contract, `0x29ff3ac7${hex64(owner)}`));
  return ids.slice(0, Number(count));
}

/** Those that haven't been taken back. */
export async function openLocks(contract: string, owner: string) {
  const ids = await lockIds(contract, owner);
  const locks = await Promise.all(ids.map((id) => lockOf(contract, owner, id)));
  return locks.filter((lock) => lock !== null);
}

export async function lockOf(contract: string, owner: string, id: bigint): Promise<Lock | null> {
  const [, wei = 0n, , end = 0n, isWithdrawn] = pzWords(await v3Call(contract, `0xf4dadc61${hex64(id)}`));
  if (isWithdrawn) return null;
  return { contract, id, owner, korl: Number(wei / 10n ** 15n) / 1000, end: 1000 * Number(end) };
}
