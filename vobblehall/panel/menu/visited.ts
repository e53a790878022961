import { myKey } from '../../map/plots/identity.ts';
import { ls, lss } from '../../shared/device.ts';

/**
 * On the device, for each player who shares it: when they last opened each entry of the menu; 0 for what was there before
 * they came. Earlier versions kept that of all together.
 */
const VISITED = 'korl-menu-visited';
const own = () => `${VISITED} ${myKey()}`;

type Visits = Record<string, number>;

/** To whoever comes for the first time, nothing in the menu is newer than the rest. */
function visits(entries: () => string[]): Visits {
  const known = ls<Visits | null>(own(), null) ?? ls<Visits | null>(VISITED, null);
  if (known) return known;
  const all = Object.fromEntries(entries().map((key) => [key, 0]));
  lss(own(), all);
  return all;
}

/** Whether an entry has come since the player was last here, and wasn't opened yet. */
export function isNew(key: string, entries: () => string[]) {
  return !(key in visits(entries));
}

/** What the player has opened, the last one first. */
export function lastVisited(entries: () => string[]) {
  const opened = Object.entries(visits(entries)).filter(([, at]) => at);
  return opened.sort(([, one], [, other]) => other - one).map(([key]) => key);
}

export function noteVisit(key: string, entries: () => string[]) {
  lss(own(), { ...visits(entries), [key]: Date.now() });
}
