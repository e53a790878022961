import type { Hex } from 'viem';
import { generatePrivateKey, privateKeyToAccount } from 'viem/accounts';
import { ls, lss } from '../shared/device.ts';

interface Saved {
  keys: Hex[];
  chosen: number;
  chain: Hex;
  /** The networks that it knows. */
  chains: Hex[];
  connected: boolean;
}

const KEY = 'test-wallet';

/**
 * Two accounts, whose keys are made and kept in this browser: they are worth nothing elsewhere. Like most wallets, they
 * begin on Ethereum and don't know the city's chain yet.
 */
export function openAccounts(ethereum: Hex, tell: (event: string, value: unknown) => void) {
  const saved: Saved = ls<Saved | null>(KEY, null) ?? {
    keys: [generatePrivateKey(), generatePrivateKey()],
    chosen: 0,
    chain: ethereum,
    chains: [ethereum],
    connected: false,
  };
  if (!saved.chains.includes(ethereum)) saved.chains.push(ethereum);
  // The exchange in its window, and other tabs, open the same wallet.
  lss(KEY, saved);

  const addresses = () => saved.keys.map((key) => privateKeyToAccount(key).address);
  const signer = (number = saved.chosen) => privateKeyToAccount(saved.keys[number] as Hex);
  const connected = () => (saved.connected ? [signer().address.toLowerCase()] : []);

  function change(changes: Partial<Saved>) {
    const before = { chain: saved.chain, accounts: connected().join() };
    // What another tab has changed since stays: without its keys, the money would be gone.
    Object.assign(saved, ls(KEY, saved), changes);
    lss(KEY, saved);
    if (saved.chain !== before.chain) tell('chainChanged', saved.chain);
    if (connected().join() !== before.accounts) tell('accountsChanged', connected());
  }

  return { saved: saved as Readonly<Saved>, addresses, signer, connected, change };
}
