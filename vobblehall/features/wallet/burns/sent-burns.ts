import { DAY } from '../../../../records/time.ts';
import { storeOwn } from '../../../map/sync/device-copy.ts';
import { ls, lss } from '../../../shared/device.ts';

/** A burn from this device that the server may not have counted yet. */
interface SentBurn {
  tx: string;
  /** Identifies the burn even if the wallet has resent it with another hash. */
  code?: string;
  at: number;
}

const STORAGE_KEY = 'korl-burn-tx';

/** Burns older than a day have been counted, or never arrived. */
export function sentBurns() {
  const stored = [ls<SentBurn | string | (SentBurn | string)[]>(STORAGE_KEY, [])].flat();
  // Older versions stored a single burn, or only its hash.
  const burns = stored.map((burn) => (typeof burn === 'string' ? { tx: burn, at: Date.now() } : burn));
  return burns.filter(({ at }) => Date.now() - at < DAY);
}

export function storeBurn(burn: SentBurn) {
  storeOwn(STORAGE_KEY, [...sentBurns(), burn]);
}

export function forgetBurn(hash: string) {
  const others = sentBurns().filter(({ tx }) => tx !== hash);
  lss(STORAGE_KEY, others.length ? others : null);
}
