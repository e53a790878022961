import { setImmediate } from 'node:timers/promises';
import { expect, test } from 'vitest';
import { givingWay } from './giving-way.ts';

test('while the server is busy, whoever has asked for much waits, and nobody else', async () => {
  let load = 1;
  const giveWay = givingWay(() => load);
  let answers = 0;
  async function ask() {
    for (;;) {
      await giveWay('greedy');
      if (++answers === 1000) return;
    }
  }
  const all = ask();
  for (let visitor = 0; visitor < 100; visitor++) await giveWay(`visitor ${visitor}`);
  for (let call = 0; call < 100; call++) await giveWay('player', true);
  // Their page reads the map.
  const atOnce = giveWay('player').then(() => true);
  expect(await Promise.race([atOnce, setImmediate(false)])).toBe(true);
  expect(answers).toBeLessThan(100);
  load = 0;
  await all;
});
