import fs from 'node:fs/promises';
import { expect, test } from 'vitest';
import { hashPassword, verifyPassword } from './passwords.ts';

test('hashing many passwords leaves time for other work', async () => {
  let done = 0;
  const hashes = Array.from({ length: 8 }, async (_, index) => {
    const hash = await hashPassword(`password ${index}`, 'home');
    done++;
    return hash;
  });
  await fs.readFile('package.json');
  expect(done).toBe(0);
  const [first = ''] = await Promise.all(hashes);
  expect(await verifyPassword('password 0', first, 'home')).toBe(true);
  expect(await verifyPassword('password 1', first, 'home')).toBe(false);
});

test("many passwords from one home's networks don't delay others", async () => {
  const done: string[] = [];
  const send = async (name: string) => {
    await hashPassword('password', name);
    done.push(name);
  };
  const busy = Array.from({ length: 6 }, (_, at) => send(`2001:db8:0:${at + 1}00/56`));
  await Promise.all([...busy, send('honest')]);
  expect(done.indexOf('honest')).toBeLessThan(5);
});
