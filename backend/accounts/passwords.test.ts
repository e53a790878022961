import fs from 'node:fs/promises';
import { expect, test } from 'vitest';
import { opens, sealed } from './passwords.ts';

test('many passwords at once leave room for other work', async () => {
  let done = 0;
  const seals = Array.from({ length: 8 }, async (_, index) => {
    const seal = await sealed(`password ${index}`);
    done++;
    return seal;
  });
  await fs.readFile('package.json');
  expect(done).toBe(0);
  const [first = ''] = await Promise.all(seals);
  expect(await opens('password 0', first)).toBe(true);
  expect(await opens('password 1', first)).toBe(false);
});
