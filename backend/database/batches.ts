import type { Call, Errand } from '../define.ts';
import { needsRetry } from './transactions.ts';
import { isUnavailable, logError, Unavailable } from './unavailable.ts';

/**
 * What one of many brings. Where it fails, the operator is told, and the others get their turn. A call that another one
 * came between begins again as a whole.
 */
export async function unlessItFails<T>(what: string, answer: Promise<T>) {
  try {
    return await answer;
  } catch (error) {
    if (error instanceof Unavailable || isUnavailable(error) || needsRetry(error)) throw error;
    logError(`The city could not ${what}:`, error as Error);
    return undefined;
  }
}

/** The same for a part of a call: what it did until it failed is undone. */
export function tryApart<T>(call: Call, what: string, work: () => Promise<T>) {
  return unlessItFails(what, call.savepoint(work));
}

/**
 * Deals with some at once. Where that fails, one after the other gets a turn, so that only the one that fails is left out.
 * Tells whether anything was done.
 */
export async function tryTogether<Item>(
  call: Call,
  what: string,
  items: Item[],
  work: (some: Item[]) => Promise<unknown>,
) {
  const attempt = async (some: Item[]) => {
    await work(some);
    return true;
  };
  if (items.length < 2) return Boolean(await tryApart(call, what, () => attempt(items)));
  try {
    return await call.savepoint(() => attempt(items));
  } catch (error) {
    if (needsRetry(error)) throw error;
  }
  let isDone = false;
  for (const item of items) if (await tryApart(call, what, () => attempt([item]))) isDone = true;
  return isDone;
}

/** Goes through many things in small calls, as nobody else is answered meanwhile: the more there is to do, the smaller. */
export async function inBatches<Item>(
  { atomic }: Pick<Errand, 'atomic'>,
  what: string,
  items: Item[],
  work: (call: Call, item: Item) => Promise<unknown>,
  atOnce = 10,
) {
  for (let from = 0; from < items.length; from += atOnce)
    await atomic(async (call) => {
      for (const item of items.slice(from, from + atOnce)) await tryApart(call, what, () => work(call, item));
    });
}
