import { expect, test, vi } from 'vitest';
import { readCached } from './work-cache.ts';

test('works are asked for anew while an older version of the game holds what the device keeps', async () => {
  const request = { onblocked: () => {} };
  vi.stubGlobal('indexedDB', { open: () => request });
  const reading = readCached('7.1');
  await vi.waitFor(() => request.onblocked(), 10_000);
  expect(await reading).toBeUndefined();
}, 2000);
