import { afterEach, expect, test, vi } from 'vitest';
import { heedBlocks, isBlocked } from './herd.ts';

afterEach(() => vi.unstubAllGlobals());

test('whom a player has blocked is heard in the herd chat no more', async () => {
  const player = { at: 'token', handle: '@anna', exp: Date.now() + 1e6 };
  vi.stubGlobal('localStorage', { getItem: () => JSON.stringify(player) });
  vi.stubGlobal('fetch', async () => Response.json(['@Ben']));
  await heedBlocks();
  expect(['@ben', 'Cem'].map((handle) => isBlocked({ handle }))).toEqual([true, false]);
});
