import { DAY } from '../../../../records/time.ts';
import { keepOwn } from '../../../map/sync/device-copy.ts';
import { ls, lss } from '../../../shared/device.ts';

/** A burn that the city hasn't counted yet, as far as this device knows. */
export interface SentBurn {
  tx: string;
  /** What ties it to the player, also when the wallet has sent it again as another transaction. */
  code?: string;
  at: number;
}

const KEY = 'korl-burn-tx';

/** What was sent more than a day ago is counted by now, or never came. */
export function sentBurns() {
  const kept = [ls<SentBurn | string | (SentBurn | string)[]>(KEY, [])].flat();
  // The device may remember a single one, by its hash alone.
  const burns = kept.map((burn) => (typeof burn === 'string' ? { tx: burn, at: Date.now() } : burn));
  return burns.filter(({ at }) => Date.now() - at < DAY);
}

export function keepBurn(burn: SentBurn) {
  keepOwn(KEY, [...sentBurns(), burn]);
}

export function forgetBurn(hash: string) {
  const others = sentBurns().filter(({ tx }) => tx !== hash);
  lss(KEY, others.length ? others : null);
}
