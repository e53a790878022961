import { expect, test } from 'vitest';
import { doWhenDue } from './clockwork.ts';
import { every } from './define.ts';
import { testCity } from './testing/city.ts';

const city = testCity();

test('a job is done when it is due, and again soon when it failed', async () => {
  let done = 0;
  const job = every(3600, async () => {
    done++;
    if (done === 2) throw new Error('out of paint');
  });
  const look = () => city.atomic((call) => doWhenDue(call, 'paint the town', job));
  await look();
  await look();
  expect(done).toBe(1);
  city.wait(1);
  await expect(look()).rejects.toThrow('out of paint');
  await look();
  await look();
  expect(done).toBe(3);
});

test('after a clock that was days ahead, the jobs go on at once', async () => {
  let done = 0;
  const job = every(3600, async () => void done++);
  const look = () => city.atomic((call) => doWhenDue(call, 'paint the town', job));
  city.wait(8 * 24);
  await look();
  city.wait(-8 * 24);
  await look();
  await look();
  expect(done).toBe(2);
});
