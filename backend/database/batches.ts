import type { Call, ServerContext } from '../define.ts';
import { needsRetry } from './transactions.ts';
import { isUnavailable, logError, Unavailable } from './unavailable.ts';

/**
 * Awaits one task of many. Logs its failure and returns undefined, so that the others still run. Errors that call for a
 * retry, or mean that the database is unavailable, are thrown.
 */
export async function tryOrLog<T>(action: string, answer: Promise<T>) {
  try {
    return await answer;
  } catch (error) {
    if (error instanceof Unavailable || isUnavailable(error) || needsRetry(error)) throw error;
    logError(`Could not ${action}:`, error as Error);
    return undefined;
  }
}

/** Like `tryOrLog`, for a part of a transaction: rolls back only that part. */
export function tryInSavepoint<T>(call: Call, action: string, work: () => Promise<T>) {
  return tryOrLog(action, call.savepoint(work));
}

/** Processes all items at once or, if that fails, one by one to skip the faulty ones. Returns whether any succeeded. */
export async function tryAllOrEach<Item>(
  call: Call,
  action: string,
  items: Item[],
  work: (some: Item[]) => Promise<unknown>,
) {
  const attempt = async (some: Item[]) => {
    await work(some);
    return true;
  };
  if (items.length < 2) return Boolean(await tryInSavepoint(call, action, () => attempt(items)));
  try {
    return await call.savepoint(() => attempt(items));
  } catch (error) {
    if (needsRetry(error)) throw error;
  }
  let isDone = false;
  for (const item of items) if (await tryInSavepoint(call, action, () => attempt([item]))) isDone = true;
  return isDone;
}

/** Processes items in short transactions, since the embedded database blocks all other queries during each. */
export async function inBatches<Item>(
  { atomic }: Pick<ServerContext, 'atomic'>,
  actionFor: (item: Item) => string,
  items: Item[],
  work: (call: Call, item: Item) => Promise<unknown>,
  atOnce = 10,
) {
  for (let from = 0; from < items.length; from += atOnce)
    await atomic(async (call) => {
      for (const item of items.slice(from, from + atOnce))
        await tryInSavepoint(call, actionFor(item), () => work(call, item));
    });
}
