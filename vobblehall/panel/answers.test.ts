import { afterEach, expect, test, vi } from 'vitest';
import { openCity } from '../map/sync/city-for-tests.ts';

afterEach(() => vi.unstubAllGlobals());

test('whoever links another wallet is told anew what a screen knows, although it is fresh', async () => {
  const { ZEZO, zezoLoad } = await openCity({ player: '@anna' });
  const { answerFor } = await import('./answers.ts');
  const ask = vi.fn(async () => ZEZO.me?.wallet ?? 'none');
  const known = answerFor('exchange', ask, { fresh: 60_000 });
  await zezoLoad();
  for (const wallet of [null, '0xa', '0xb']) {
    if (ZEZO.me) ZEZO.me.wallet = wallet;
    known.now();
    await expect.poll(() => known.now()).toBe(wallet ?? 'none');
  }
  expect(ask).toHaveBeenCalledTimes(3);
});
