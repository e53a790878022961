import { expect, test } from 'vitest';
import { cachedReader, clearOnPlayerChange, createAnswerCache, invalidateAnswers } from './answer-cache.ts';

test('stale and pending answers are requested again until one arrives', async () => {
  let settle = (_price: number | Promise<never>) => {};
  const ask = () =>
    new Promise<number>((resolve) => {
      settle = resolve;
    });
  const last = createAnswerCache<number>();
  clearOnPlayerChange('price', last);
  const read = cachedReader(last, ask, 60_000);
  const first = read();
  settle(7_069);
  expect(await first).toBe(7_069);
  const before = read(true);
  const settleFirst = settle;
  invalidateAnswers();
  const offline = read();
  settleFirst(7_069);
  expect(await before).toBe(7_069);
  settle(Promise.reject(new Error('offline')));
  await expect(offline).rejects.toThrow('offline');
  const after = read();
  settle(4_229);
  expect([await after, await read()]).toEqual([4_229, 4_229]);
});
