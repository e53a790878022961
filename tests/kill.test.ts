import { expect, test } from 'vitest';
import { killWhileTrading } from '../backend/testing/trials/kill-trial.ts';

test('a server that is killed while it writes has kept all that it answered, and nothing by halves', async () => {
  expect((await killWhileTrading(3)).wrong).toEqual([]);
});
