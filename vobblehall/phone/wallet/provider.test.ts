import { expect, test, vi } from 'vitest';

test('linking another wallet in the phone app offers a choice', async () => {
  const [one, other] = [`0x${'a'.repeat(40)}`, `0x${'b'.repeat(40)}`];
  vi.stubGlobal('DeduVevu', {});
  const { connected, setAcct } = await import('./account.ts');
  vi.doMock('./choose-wallet.ts', () => ({
    async chooseWallet() {
      setAcct(other);
      return other;
    },
  }));
  const { zezoWallet } = await import('./provider.ts');
  connected.account = one;
  expect(await zezoWallet.request({ method: 'eth_requestAccounts' })).toEqual([one]);
  await zezoWallet.request({ method: 'wallet_requestPermissions' });
  expect(await zezoWallet.request({ method: 'eth_accounts' })).toEqual([other]);
});
