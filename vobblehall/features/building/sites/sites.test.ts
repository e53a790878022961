import { afterEach, expect, test, vi } from 'vitest';
import { openCity, plot } from '../../../map/sync/city-for-tests.ts';

afterEach(() => {
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

test('owners are notified when their shop opens, even if the city reloads at that moment', async () => {
  const ready = Date.now() + 60_000;
  const job = { x: 10, y: 10, kind: 'build', started_at: '', ready_at: new Date(ready), mine: true };
  const { ZEZO, zezoLoad, toasts } = await openCity({
    player: '@anna',
    answers: {
      empire_items: [{ code: 'coffee', name: 'Coffee Shop' }],
      empire_map: [plot(10, 10, 'coffee')],
      empire_build_queue: [job],
    },
  });
  const { install } = await import('./sites.ts');
  install();
  await zezoLoad();
  expect(ZEZO.map['10,10']?.job).toBeTruthy();
  vi.useFakeTimers({ toFake: ['Date'], now: ready });
  await zezoLoad(true);
  await zezoLoad(true);
  expect(toasts).toEqual(['🎉 Your Coffee Shop is open!']);
});
