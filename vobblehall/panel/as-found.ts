import { slot } from '../core/slot.ts';

/** By list, the keys of what it has shown since the player opened the screen, in that order. */
const found = new Map<string, unknown[]>();

/**
 * The rows of a list where the player has found them, and after them what is new. What others do meanwhile would put
 * another row's button under the player's thumb.
 */
export function asFound<Row>(list: string, rows: readonly Row[], keyOf: (row: Row) => unknown) {
  const keys = new Set([...(found.get(list) ?? []), ...rows.map(keyOf)]);
  found.set(list, [...keys]);
  return [...keys].flatMap((key) => rows.find((row) => keyOf(row) === key) ?? []);
}

/** The player opens a screen, and finds its rows in their own order. */
export const findAnew = slot(() => found.clear());
