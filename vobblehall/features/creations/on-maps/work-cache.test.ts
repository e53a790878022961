/*
 * Checks that a read resolves to undefined when the upgrade of the device's store is blocked,
 * rather than waiting for it.
 */
import { expect, test, vi } from 'vitest';
import { readCached } from './work-cache.ts';

test('reads works from the server while an older version of the game blocks the cache', async () => {
  const request = { onblocked: () => {} };
  vi.stubGlobal('indexedDB', { open: () => request });
  const reading = readCached('7.1');
  await vi.waitFor(() => request.onblocked(), 10_000);
  expect(await reading).toBeUndefined();
}, 2000);
