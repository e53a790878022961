import { afterEach, expect, test, vi } from 'vitest';
import type { WalletProvider } from '../../vobblehall/shared/wallet-provider.ts';
import { tesselWallet } from './tessel-wallet.ts';

afterEach(() => vi.unstubAllGlobals());

test('the wallet loads once, resumes after a failure, and adds listeners once', async () => {
  const asked: string[] = [];
  const added: unknown[] = [];
  const real = { request: async () => '0x1', on: (...pair: unknown[]) => added.push(pair) };
  let isOnline = false;
  vi.stubGlobal('document', {
    createElement: () => ({ remove() {} }),
    head: {
      async append({ src, onload, onerror }: { src: string; onload(): void; onerror(): void }) {
        asked.push(src.replace(/.*\/|\.js.*/g, ''));
        if (!isOnline && src.includes('stealth')) return onerror();
        vi.stubGlobal(
          { config: 'KORL_PRIV', keystore: 'KorlKeys', xmss: 'KorlXmss' }[asked.at(-1) as string] ?? 'other',
          {},
        );
        if (src.includes('tlwallet')) vi.stubGlobal('KorlTLW', { provider: () => real });
        onload();
      },
    },
  });
  const wallet: WalletProvider = tesselWallet();
  const early = () => {};
  const late = () => {};
  wallet.on('chainChanged', early);
  const ask = () => wallet.request({ method: 'eth_chainId' });
  expect(await Promise.allSettled([ask(), ask()])).toMatchObject([
    { status: 'rejected' },
    { status: 'rejected' },
  ]);
  isOnline = true;
  const answer = ask();
  wallet.on('accountsChanged', late);
  expect([await answer, await ask()]).toEqual(['0x1', '0x1']);
  wallet.on('accountsChanged', late);
  expect(asked).toEqual('config keystore xmss stealth stealth pqstealth tlwallet'.split(' '));
  expect(added).toEqual([
    ['chainChanged', early],
    ['accountsChanged', late],
  ]);
});
