import { afterEach, expect, test, vi } from 'vitest';

afterEach(() => {
  vi.unstubAllGlobals();
  vi.resetModules();
});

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

test('in a browser, listeners hear the wallet that gets the requests, until they are removed', async () => {
  const newWallet = () => {
    const heard = new Set<unknown>();
    const on = (_event: string, listener: unknown) => heard.add(listener);
    const removeListener = (_event: string, listener: unknown) => heard.delete(listener);
    return { heard, on, removeListener, request: async () => heard };
  };
  const tessel = newWallet();
  vi.stubGlobal('ethereum', newWallet());
  vi.stubGlobal('korlTessel', tessel);
  const { zezoWallet } = await import('./provider.ts');
  const [one, other] = [() => {}, () => {}];
  zezoWallet.on('accountsChanged', one).on('chainChanged', other);
  const asked = await zezoWallet.request({ method: 'eth_accounts' });
  expect(asked).toEqual(new Set([one, other]));
  zezoWallet.removeListener('chainChanged', other);
  expect(asked).toEqual(new Set([one]));
  zezoWallet.removeAllListeners();
  expect(asked).toEqual(new Set());
});
