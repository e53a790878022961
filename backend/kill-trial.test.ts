import { expect, test } from 'vitest';
import { killWhileTrading } from './kill-trial.ts';

test('a server that is killed while it writes has kept all that it answered, and nothing by halves', async () => {
  const { answers, wrong } = await killWhileTrading(3);
  expect(wrong).toEqual([]);
  expect(answers).toBeGreaterThan(10);
});
