import { expect, test } from 'vitest';
import { forgetWithPlayer, noAnswer, readerOf, renewAnswers } from './answer-cache.ts';

test('what was told or under way when all became old is asked for again, until that is answered', async () => {
  let settle = (_price: number | Promise<never>) => {};
  const ask = () =>
    new Promise<number>((told) => {
      settle = told;
    });
  const last = noAnswer<number>();
  forgetWithPlayer('price', last);
  const read = readerOf(last, ask, 60_000);
  const first = read();
  settle(7_069);
  expect(await first).toBe(7_069);
  const before = read(true);
  const tellBefore = settle;
  renewAnswers();
  const offline = read();
  tellBefore(7_069);
  expect(await before).toBe(7_069);
  settle(Promise.reject(new Error('offline')));
  await expect(offline).rejects.toThrow('offline');
  const after = read();
  settle(4_229);
  expect([await after, await read()]).toEqual([4_229, 4_229]);
});
