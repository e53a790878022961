import type { MeRecord } from '../../records/city.ts';
import { dayOf } from '../../records/day.ts';
import { myKey } from '../map/plots/identity.ts';
import { ls, lss } from '../shared/device.ts';

export interface Move {
  icon: string;
  title: string;
  text: string;
  /** Without a button, the player can only wait. */
  button?: string;
  act?(button: HTMLButtonElement): unknown;
  /** The key of the way to get coins that it leads to. */
  source?: string;
}

export interface Advice {
  /** The most urgent advice has the lowest number. */
  place: number;
  /** Returns nothing if there is nothing to do, or no screen for it. `missing` is the number of coins needed. */
  find(me: MeRecord, missing?: number): Move | false | null | undefined;
  /** Coins that only have to be collected. */
  waiting?(me: MeRecord): number;
}

/** Advice by key. Features add their own. */
export const MOVES: Record<string, Advice> = {};

/** Ways to get coins. The quickest has the lowest number. */
export const COINS: Record<string, Advice> = {};

/** Advice below this number can't be dismissed: debts, repairs, and the story's first street. */
const FIRST_OPTIONAL = 95;
/** The storage key of dismissed advice, with the day for each. Players who share the device have their own. */
const dismissedKey = () => `korl-later ${myKey()}`;

/** The next step that Home and the map show. Skips advice that was dismissed today. */
export function bestMove(me: MeRecord) {
  const dismissed = dismissedToday();
  for (const [key, { place, find }] of sortAdvice(MOVES)) {
    const canWait = place >= FIRST_OPTIONAL;
    const move = canWait && dismissed.has(key) ? null : find(me);
    if (!move) continue;
    // Dismisses both, as the way to get coins would appear next otherwise.
    const together = move.source ? [key, move.source] : [key];
    return { ...move, key, later: canWait ? () => dismiss(together) : undefined };
  }
}

/** The quickest way to get missing coins today. Their number isn't always known. */
export function quickestCoins(me: MeRecord, missing?: number) {
  const dismissed = dismissedToday();
  for (const [key, { find }] of sortAdvice(COINS)) {
    const move = !dismissed.has(key) && find(me, missing);
    if (move) return { ...move, source: key };
  }
}

/** Coins that the player could collect now. */
export function collectableCoins(me: MeRecord) {
  const dismissed = dismissedToday();
  return Object.entries(COINS).reduce(
    (sum, [key, { waiting }]) => sum + (dismissed.has(key) ? 0 : (waiting?.(me) ?? 0)),
    0,
  );
}

function sortAdvice(advice: Record<string, Advice>) {
  return Object.entries(advice).sort(([, one], [, other]) => one.place - other.place);
}

/** Until tomorrow. */
function dismiss(keys: string[]) {
  const today = dayOf(new Date());
  lss(dismissedKey(), Object.fromEntries([...dismissedToday(), ...keys].map((each) => [each, today])));
}

function dismissedToday() {
  const today = dayOf(new Date());
  const days = Object.entries(ls<Record<string, string>>(dismissedKey(), {}));
  return new Set(days.flatMap(([key, day]) => (day === today ? key : [])));
}
