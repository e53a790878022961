/** What the contracts that hold locked $KORL know, read from the chain itself: the wallet may be on another one. */
import { readOf } from '../../../core/wallet/contracts.ts';

/** As the device remembers a lock that is on its way. */
export const LOCK = 'lock';

export interface Lock {
  contract: string;
  id: bigint;
  owner: string;
  korl: number;
  /** When it can be taken back, in milliseconds. */
  end: number;
}

export function lockIds(contract: string, owner: string) {
  return readOf(contract, 'cityLock', 'locksOfOwner', owner);
}

/** Those that haven't been taken back. */
export async function openLocks(contract: string, owner: string) {
  const ids = await lockIds(contract, owner);
  const locks = await Promise.all(ids.map((id) => lockOf(contract, owner, id)));
  return locks.filter((lock) => lock !== null);
}

export async function lockOf(contract: string, owner: string, id: bigint): Promise<Lock | null> {
  const [, wei, , end, isWithdrawn] = await readOf(contract, 'cityLock', 'locks', id);
  if (isWithdrawn) return null;
  return { contract, id, owner, korl: Number(wei / 10n ** 15n) / 1000, end: 1000 * Number(end) };
}
