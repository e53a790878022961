/** Stores the answer to each action by its id, so that retries are safe and get the first answer. */
import { hashed } from '../call.ts';
import { type Call, every, type Reading } from '../define.ts';
import type { HttpRequest } from '../http/http.ts';

/** Milliseconds. Pages retry for at most five minutes. */
const RETENTION_MS = 3_600_000;

interface First {
  answer: string;
  written: string[];
}

/** Contains the account and the arguments, so that no other call gets the answer. Older pages send no id. */
export function idempotencyKey({ headers }: HttpRequest, name: string, args: object, account = '') {
  const [, id] = /\bonce=([\w-]+)/.exec(String(headers.prefer)) ?? [];
  return id && hashed(JSON.stringify([id, account, name, args]));
}

/**
 * Runs in the action's transaction, so that only one of two calls with the same key succeeds. Doesn't read the table,
 * which would cause conflicts between unrelated actions.
 */
export function storeAnswer(call: Call, key: string, answer: unknown, written: ReadonlySet<string>) {
  return call.one`insert into answered (key, at, answer, written)
    values (${key}, ${call.now}, ${JSON.stringify(answer ?? null)}, ${[...written]})`;
}

export function firstAnswer(call: Reading, key: string) {
  return call.one<First>`select answer, written from answered where key = ${key}`;
}

export const oldAnswers = every(600, async (call) => {
  await call.one`delete from answered where at < ${new Date(call.now.getTime() - RETENTION_MS)}`;
});
