import { setImmediate } from 'node:timers/promises';
import { expect, onTestFinished, test, vi } from 'vitest';
import { throttle } from './throttle.ts';

test('while the server is busy, only heavy clients wait', async () => {
  let load = 1;
  const waitIfBusy = throttle(() => load);
  let answers = 0;
  async function ask() {
    for (;;) {
      await waitIfBusy('greedy');
      if (++answers === 1000) return;
    }
  }
  const all = ask();
  for (let visitor = 0; visitor < 100; visitor++) await waitIfBusy(`visitor ${visitor}`);
  for (let call = 0; call < 100; call++) await waitIfBusy('player', true);
  // Their page reads the map.
  const atOnce = waitIfBusy('player').then(() => true);
  expect(await Promise.race([atOnce, setImmediate(false)])).toBe(true);
  expect(answers).toBeLessThan(100);
  load = 0;
  await all;
});

test('throttled requests continue one by one, even after a quiet period', async () => {
  vi.useFakeTimers({ toFake: ['performance'] });
  onTestFinished(() => {
    vi.useRealTimers();
  });
  const waitIfBusy = throttle(() => 0);
  await waitIfBusy('player', true);
  vi.advanceTimersByTime(10_001);
  let answers = 0;
  for (let call = 0; call < 200; call++) waitIfBusy('greedy').then(() => answers++);
  await setImmediate();
  expect(answers).toBeLessThan(50);
});
