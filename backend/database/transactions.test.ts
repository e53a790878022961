import { expect, test, vi } from 'vitest';
import { transactionRunner } from './transactions.ts';

test('after too many conflicts, the player is asked to retry and the error is logged', async () => {
  vi.spyOn(Math, 'random').mockReturnValue(0);
  const logged = vi.spyOn(console, 'error').mockReturnValue();
  const busy = Object.assign(new Error('could not serialize access'), { code: '40001' });
  const answer = transactionRunner()(() => Promise.reject(busy), 'player');
  await expect(answer).rejects.toMatchObject({ name: 'Error', mayBeDone: false });
  expect(logged).toHaveBeenCalledExactlyOnceWith(expect.any(String), busy.stack);
});
