import { expect, test } from 'vitest';
import { killWhileTrading } from '../backend/testing/trials/kill-trial.ts';

test('a killed server keeps all writes that it has confirmed, and no partial ones', async () => {
  expect((await killWhileTrading(3)).wrong).toEqual([]);
});
