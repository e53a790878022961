import { myKey } from '../../map/plots/identity.ts';
import { ls, lss } from '../../shared/device.ts';

/** The storage key of when the player last opened each entry. 0 is for entries from before their first visit. */
const VISITED = 'korl-menu-visited';
const own = () => `${VISITED} ${myKey()}`;

type Visits = Record<string, number>;

/** On the first visit, no entry is new. */
function visits(entries: () => string[]): Visits {
  const known = ls<Visits | null>(own(), null) ?? ls<Visits | null>(VISITED, null);
  if (known) return known;
  const all = Object.fromEntries(entries().map((key) => [key, 0]));
  lss(own(), all);
  return all;
}

/** Whether an entry was added since the last visit, and not opened yet. */
export function isNew(key: string, entries: () => string[]) {
  return !(key in visits(entries));
}

/** The entries that the player has opened, the latest first. */
export function lastVisited(entries: () => string[]) {
  const opened = Object.entries(visits(entries)).filter(([, at]) => at);
  return opened.sort(([, one], [, other]) => other - one).map(([key]) => key);
}

export function noteVisit(key: string, entries: () => string[]) {
  lss(own(), { ...visits(entries), [key]: Date.now() });
}
