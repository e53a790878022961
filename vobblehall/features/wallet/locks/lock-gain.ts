import { DAY } from '../../../../records/time.ts';
import { type KorlLock, lockBoost } from '../../../../records/wallet/holdings.ts';

/** Returns the first period of a day or more in which a new lock raises the rent, and the multiplier then. */
export function lockGain(locks: KorlLock[], added: KorlLock, now: number) {
  const all = [...locks, added];
  const changes = [now, ...all.map(({ end }) => end).filter((end) => end > now)].sort((a, b) => a - b);
  const spans = changes.map((from) => {
    const mult = lockBoost(all, from);
    const until = changes.find((time) => time > from && lockBoost(all, time) !== mult) ?? from;
    return { mult, from, until };
  });
  return spans.find(({ mult, from, until }) => mult > lockBoost(locks, from) && until >= from + DAY);
}
