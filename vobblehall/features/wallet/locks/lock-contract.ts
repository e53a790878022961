/** Reads locks directly from the chain, as the player's wallet may be on another one. */
import type { KorlLock } from '../../../../records/wallet/holdings.ts';
import { readOf } from '../../../core/wallet/contracts.ts';

/** The `thing` of locks in `purchases.ts`. */
export const LOCK = 'lock';

export interface Lock extends KorlLock {
  contract: string;
  id: bigint;
  owner: string;
}

export function lockIds(contract: string, owner: string) {
  return readOf(contract, 'cityLock', 'locksOfOwner', owner);
}

export async function openLocks(contract: string, owner: string) {
  const ids = await lockIds(contract, owner);
  const locks = await Promise.all(ids.map((id) => lockOf(contract, owner, id)));
  return locks.filter((lock) => lock !== null);
}

export async function lockOf(contract: string, owner: string, id: bigint): Promise<Lock | null> {
  const [, wei, start, end, isWithdrawn] = await readOf(contract, 'cityLock', 'locks', id);
  if (isWithdrawn) return null;
  const lock = {
    korl: Number(wei / 10n ** 15n) / 1000,
    days: Number(end - start) / 86_400,
    end: 1000 * Number(end),
  };
  return { contract, id, owner, ...lock };
}
