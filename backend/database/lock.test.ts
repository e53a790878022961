import fs from 'node:fs';
import net from 'node:net';
import os from 'node:os';
import { expect, test } from 'vitest';
import { lockFolder } from './lock.ts';

test('only one of several servers gets the lock after another was killed', async () => {
  const dir = fs.mkdtempSync(`${os.tmpdir()}/lock-`);
  const killed = net.createServer();
  fs.mkdirSync(`${dir}/lock`);
  await new Promise<void>((ready) => killed.listen(`${dir}/lock/open`, ready));
  fs.renameSync(`${dir}/lock/open`, `${dir}/lock/killed`);
  killed.close();
  const answers = await Promise.allSettled([1, 2, 3, 4].map(() => lockFolder(dir)));
  expect(answers.filter(({ status }) => status === 'fulfilled').length).toBeLessThan(2);
  fs.rmSync(dir, { recursive: true });
});
