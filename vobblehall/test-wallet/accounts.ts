import type { Hex } from 'viem';
import { generatePrivateKey, privateKeyToAccount } from 'viem/accounts';
import { ls, lss } from '../shared/device.ts';

interface Saved {
  keys: Hex[];
  chosen: number;
  chain: Hex;
  chains: Hex[];
  connected: boolean;
}

const KEY = 'test-wallet';

/** Two accounts with keys of this browser. Like most wallets, this one starts without the city's chain. */
export function openAccounts(ethereum: Hex, tell: (event: string, value: unknown) => void) {
  const saved: Saved = ls<Saved | null>(KEY, null) ?? {
    keys: [generatePrivateKey(), generatePrivateKey()],
    chosen: 0,
    chain: ethereum,
    chains: [ethereum],
    connected: false,
  };
  if (!saved.chains.includes(ethereum)) saved.chains.push(ethereum);
  // Other tabs, and the exchange in its window, use the same wallet.
  lss(KEY, saved);

  const addresses = () => saved.keys.map((key) => privateKeyToAccount(key).address);
  const signer = (number = saved.chosen) => privateKeyToAccount(saved.keys[number] as Hex);
  const connected = () => (saved.connected ? [signer().address.toLowerCase()] : []);

  function change(changes: Partial<Saved>) {
    const before = { chain: saved.chain, accounts: connected().join() };
    // Includes changes by other tabs. Without their keys, the money would be lost.
    Object.assign(saved, ls(KEY, saved), changes);
    lss(KEY, saved);
    if (saved.chain !== before.chain) tell('chainChanged', saved.chain);
    if (connected().join() !== before.accounts) tell('accountsChanged', connected());
  }

  return { saved: saved as Readonly<Saved>, addresses, signer, connected, change };
}
