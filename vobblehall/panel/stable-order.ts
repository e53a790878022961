import { slot } from '../core/slot.ts';

/** The keys of each list's rows, in the order in which the player has seen them since opening the screen. */
const orders = new Map<string, unknown[]>();

/** Keeps the order of rows, and adds new ones at the end, so that buttons don't move under the player's thumb. */
export function stableOrder<Row>(list: string, rows: readonly Row[], keyOf: (row: Row) => unknown) {
  const keys = new Set([...(orders.get(list) ?? []), ...rows.map(keyOf)]);
  orders.set(list, [...keys]);
  return [...keys].flatMap((key) => rows.find((row) => keyOf(row) === key) ?? []);
}

/** Runs when the player opens a screen, whose lists then start in their own order. */
export const resetOrder = slot(() => orders.clear());
