import { expect, test } from 'vitest';
import { openDeltas } from './deltas.ts';

/** A large answer as the database formats it, with some rows changed. */
function answer(words: Record<number, string> = {}) {
  const rows = Array.from(
    { length: 400 },
    (_, id) => `{"id":${id},"word":"${words[id] ?? 'old, \\n and long'.repeat(4)}"}`,
  );
  return Buffer.from(`[${rows.join(', \n ')}]`);
}

test('sends the removed and added rows since an earlier answer', () => {
  const deltas = openDeltas();
  const now = answer({ 7: 'new' });
  expect(deltas.changesSince('plots', answer(), { hash: 'a', since: 'none' })).toBeUndefined();
  const changes = deltas.changesSince('plots', now, { hash: 'b', since: 'a' });
  const { gone, come } = JSON.parse(String(changes));
  expect([...gone, ...come].map((row) => JSON.parse(row).id)).toEqual([7, 7]);
  expect(String(now)).toContain(come[0]);
  // Computed once for all clients, and separately for each query.
  expect(deltas.changesSince('plots', now, { hash: 'b', since: 'a' })).toBe(changes);
  expect(deltas.changesSince('board', now, { hash: 'b', since: 'a' })).toBeUndefined();
});

test('merges many changes into one delta, and sends everything after too many', () => {
  const deltas = openDeltas();
  const ask = (words: Record<number, string>, hash: string, since = '') =>
    deltas.changesSince('plots', answer(words), { hash, since });
  ask({}, 'first');
  for (let count = 0; count < 300; count++) ask({ 3: `word ${count}` }, `${count}`);
  ask({}, 'back');
  const { gone, come } = JSON.parse(String(ask({ 5: 'new' }, 'now', 'first')));
  expect([...gone, ...come].map((row) => JSON.parse(row).id)).toEqual([5, 5]);
  const rows = Object.fromEntries(Array.from({ length: 60 }, (_, id) => [id, 'new']));
  expect(ask(rows, 'other', 'first')).toBeUndefined();
});
