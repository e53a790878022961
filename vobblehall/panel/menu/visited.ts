import { myKey } from '../../map/plots/identity.ts';
import { ls, lss } from '../../shared/device.ts';

/** The storage key of when the player last opened each entry. 0 is for entries from before their first visit. */
const STORAGE_KEY = 'korl-menu-visited';
const storageKey = () => `${STORAGE_KEY} ${myKey()}`;

type Visits = Record<string, number>;

/** The parsed visits of the player `of`, as every tile of the panel needs them. */
let cached: { of: string; visits: Visits } | undefined;

/** On the first visit, no entry is new. */
function visits(entries: () => string[]): Visits {
  const of = storageKey();
  if (cached?.of !== of) cached = { of, visits: read(entries) };
  return cached.visits;
}

function read(entries: () => string[]): Visits {
  const stored = ls<Visits | null>(storageKey(), null) ?? ls<Visits | null>(STORAGE_KEY, null);
  if (stored) return stored;
  const all = Object.fromEntries(entries().map((key) => [key, 0]));
  lss(storageKey(), all);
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

export function recordVisit(key: string, entries: () => string[]) {
  // Reads again, as the player may have opened others in another window.
  cached = { of: storageKey(), visits: { ...read(entries), [key]: Date.now() } };
  lss(cached.of, cached.visits);
}
