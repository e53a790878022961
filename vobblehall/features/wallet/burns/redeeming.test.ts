import { afterEach, expect, test, vi } from 'vitest';
import { openCity } from '../../../map/sync/city-for-tests.ts';

afterEach(() => vi.unstubAllGlobals());

test('burning $KORL updates the balance of the wallet at once', async () => {
  vi.doMock('../../../core/confetti.ts', () => ({ confetti: () => {} }));
  const burn = { tx: '0x1', mode: 'coins', korl: 1000, coins: 500, gems: 0, mult: 1 };
  const city = await openCity({ player: '@anna', answers: { 'zezo-burn': burn } });
  const { ADB } = await import('../korl-balance.ts');
  Object.assign(ADB, { v: 250_000, at: Date.now() });
  const { burnRedeem } = await import('./redeeming.ts');
  await burnRedeem('0x1', { replaceChildren() {} } as never);
  expect(city.toasts).toEqual(['🔥 Burned 1,000 $KORL · +500 city coins']);
  expect(ADB.at, 'the balance is read again').toBe(0);
  // Waits for the reload that `burnRedeem` has started.
  await city.zezoLoad(true);
});
