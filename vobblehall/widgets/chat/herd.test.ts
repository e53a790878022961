import { afterEach, expect, test, vi } from 'vitest';
import { isBlocked, loadBlocked } from './herd.ts';

afterEach(() => vi.unstubAllGlobals());

test.each([
  ['as long as their sign-in lasts', 1e6],
  ['once a phone has slept for longer than that', -1e6],
])('the herd chat hides players whom the player has blocked, %s', async (_, lasts) => {
  const player = { at: 'token', handle: '@anna', exp: Date.now() + lasts };
  vi.stubGlobal('localStorage', { getItem: () => JSON.stringify(player) });
  vi.stubGlobal('korlToken', async () => {
    player.exp = Date.now() + 1e6;
  });
  vi.stubGlobal('fetch', async () => Response.json(['@Ben']));
  await loadBlocked(true);
  expect(['@ben', 'Cem'].map((handle) => isBlocked({ handle }))).toEqual([true, false]);
});
