import { DAY } from '../../../../records/time.ts';
import { type Locked, lockBoost } from '../../../../records/wallet/holdings.ts';

/** Returns the first period of a day or more in which a new lock raises the rent, and the multiplier then. */
export function lockGain(locks: Locked[], added: Locked, now: number) {
  const all = [...locks, added];
  const changes = [now, ...all.map(({ end }) => end).filter((end) => end > now)].sort((a, b) => a - b);
  const spans = changes.map((from) => {
    const mult = lockBoost(all, from);
    const until = changes.find((time) => time > from && lockBoost(all, time) !== mult) ?? from;
    return { mult, from, until };
  });
  return spans.find(({ mult, from, until }) => mult > lockBoost(locks, from) && until >= from + DAY);
}
