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
    const events = new Set<unknown>();
    const on = (_event: string, listener: unknown) => events.add(listener);
    const removeListener = (_event: string, listener: unknown) => events.delete(listener);
    return { heard: events, on, removeListener, request: async () => events };
  };
  const tessel = newWallet();
  vi.stubGlobal('ethereum', newWallet());
  vi.stubGlobal('korlTessel', tessel);
  const { zezoWallet } = await import('./provider.ts');
  const [one, other] = [() => {}, () => {}];
  zezoWallet.on('accountsChanged', one).on('chainChanged', other);
  const accounts = await zezoWallet.request({ method: 'eth_accounts' });
  expect(accounts).toEqual(new Set([one, other]));
  zezoWallet.removeListener('chainChanged', other);
  expect(accounts).toEqual(new Set([one]));
  zezoWallet.removeAllListeners();
  expect(accounts).toEqual(new Set());
});
