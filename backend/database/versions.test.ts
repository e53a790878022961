import { expect, test } from 'vitest';
import { rememberedVersions } from './versions.ts';
import { markOf } from './views.ts';

/** A large answer as the database writes it. */
function answer(...changed: number[]) {
  const rows = Array.from(
    { length: 400 },
    (_, id) => `{"id":${id},"word":"${changed.includes(id) ? 'new' : 'old, \\n and long'.repeat(4)}"}`,
  );
  return Buffer.from(`[${rows.join(', \n ')}]`);
}

test('whoever has an earlier answer gets the rows that are gone and those that have come', () => {
  const versions = rememberedVersions();
  const [first, second] = [answer(), answer(7)];
  expect(versions.changesSince('plots', first, 'none')).toBeUndefined();
  const changes = versions.changesSince('plots', second, markOf(first));
  const { gone, come } = JSON.parse(String(changes));
  expect([...gone, ...come].map((row) => JSON.parse(row).id)).toEqual([7, 7]);
  expect(String(second)).toContain(come[0]);
  // Worked out once for everybody, and never for another question.
  expect(versions.changesSince('plots', answer(7), markOf(first))).toBe(changes);
  expect(versions.changesSince('board', second, markOf(first))).toBeUndefined();
});

test('after too many changes, or too long, the whole answer is sent', () => {
  const versions = rememberedVersions();
  const first = answer();
  versions.changesSince('plots', first, '');
  expect(versions.changesSince('plots', answer(...Array(60).keys()), markOf(first))).toBeUndefined();
  for (let id = 0; id < 12; id++) versions.changesSince('plots', answer(id), '');
  expect(versions.changesSince('plots', answer(1), markOf(first))).toBeUndefined();
});
