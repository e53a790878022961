import { afterEach, expect, test, vi } from 'vitest';
import { MINUTE } from '../../../records/time.ts';
import { openCity } from '../../map/sync/city-for-tests.ts';

afterEach(() => {
  vi.unstubAllGlobals();
  for (const part of ['../../core/wallet/provider.ts', '../../shared/ask.ts']) vi.doUnmock(part);
  globalThis.korlAhead = undefined;
});

test("the message that links a wallet uses the city's time", async () => {
  await openCity({ player: '@anna' });
  vi.doMock('../../core/wallet/provider.ts', () => ({ callWallet: async () => '0x' }));
  const { provenWallet } = await import('./linking.ts');
  const { cityNow, syncTime } = await import('../../shared/city-clock.ts');
  syncTime(new Date(Date.now() + 15 * MINUTE).toISOString(), Date.now());
  const { message } = await provenWallet('KORLAN Korl Zezo wallet', '0x1');
  const issued = Date.parse(message.split('Issued: ')[1] ?? '');
  expect(Math.abs(issued - cityNow())).toBeLessThan(MINUTE);
});

test('asks before replacing a wallet that another device has linked meanwhile', async () => {
  const { ZEZO, zezoLoad, calls } = await openCity({ player: '@anna' });
  await zezoLoad();
  const answers = async () => {
    if (ZEZO.me) ZEZO.me.wallet = '0xold';
    return '0xnew';
  };
  vi.doMock('../../core/wallet/provider.ts', () => ({ pzWallet: answers, callWallet: async () => '0x' }));
  const ask = vi.fn(async () => false);
  vi.doMock('../../shared/ask.ts', () => ({ ask }));
  const { v3Link } = await import('./linking.ts');
  await v3Link(null, null);
  expect(ask).toHaveBeenCalledOnce();
  expect(calls).not.toContain('zezo-wallet');
});
