/** Each action has an id that is taken once, so that asking again is safe and brings the first answer. */
import { hashed } from '../call.ts';
import { type Call, every, type Reading } from '../define.ts';
import type { Visit } from '../http/http.ts';

/** Pages ask again for five minutes at most. */
const KEPT = 3_600_000;

interface First {
  answer: string;
  written: string[];
}

/** Whoever asks for something else, or as somebody else, gets no answer of others. Pages of the version before send no id. */
export function idempotencyKey({ headers }: Visit, name: string, args: object, account = '') {
  const [, id] = /\bonce=([\w-]+)/.exec(String(headers.prefer)) ?? [];
  return id && hashed(JSON.stringify([id, account, name, args]));
}

/**
 * In the same transaction as the action: of two that have the same key, only one can end well. Nothing is read here, as
 * actions that have nothing to do with each other would then get in each other's way.
 */
export function keepAnswer(call: Call, key: string, answer: unknown, written: ReadonlySet<string>) {
  return call.one`insert into answered (key, at, answer, written)
    values (${key}, ${call.now}, ${JSON.stringify(answer ?? null)}, ${[...written]})`;
}

export function firstAnswer(call: Reading, key: string) {
  return call.one<First>`select answer, written from answered where key = ${key}`;
}

export const oldAnswers = every(600, async (call) => {
  await call.one`delete from answered where at < ${new Date(call.now.getTime() - KEPT)}`;
});
