import { afterEach, expect, test, vi } from 'vitest';
import { MINUTE } from '../../../records/time.ts';
import { openCity } from '../../map/sync/city-for-tests.ts';

afterEach(() => {
  vi.unstubAllGlobals();
  vi.doUnmock('../../core/wallet/provider.ts');
  globalThis.korlAhead = undefined;
});

test('what links a wallet is dated by the city, as the clocks of many devices are wrong', async () => {
  await openCity({ player: '@anna' });
  vi.doMock('../../core/wallet/provider.ts', () => ({ askWallet: async () => '0x' }));
  const { provenWallet } = await import('./linking.ts');
  const { cityNow, heardTime } = await import('../../shared/city-clock.ts');
  heardTime(new Date(Date.now() + 15 * MINUTE).toISOString(), Date.now());
  const { message } = await provenWallet('KORLAN Korl Zezo wallet', '0x1');
  const issued = Date.parse(message.split('Issued: ')[1] ?? '');
  expect(Math.abs(issued - cityNow())).toBeLessThan(MINUTE);
});
