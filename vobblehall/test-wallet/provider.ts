/**
 * A wallet for the city's own chain, whose coins are play money. Replaces the browser's wallet, so that no real one is
 * asked for real coins. Most of it loads on first use.
 */
import type { WalletProvider } from '../shared/wallet-provider.ts';
import { misbehave } from './switches.ts';
import type { TestWallet } from './wallet.module.ts';

const rest = '/vobblehall/test-wallet/wallet.module.js';
const listeners = new Map<string, Set<(value: unknown) => void>>();
let opening: Promise<TestWallet> | undefined;

function wallet() {
  opening ??= import(rest).then(({ openWallet }) => openWallet(SETTINGS, emit));
  opening.catch(() => {
    opening = undefined;
  });
  return opening;
}

function emit(event: string, value: unknown) {
  for (const listener of listeners.get(event) ?? []) listener(value);
}

const provider: WalletProvider = {
  isMetaMask: false,
  request: async (call) => (await wallet()).request(call),
  on(event, listener) {
    listeners.set(event, (listeners.get(event) ?? new Set()).add(listener));
    return provider;
  },
  removeListener(event, listener) {
    listeners.get(event)?.delete(listener);
    return provider;
  },
};

const picture =
  '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 24 24"><rect width="24" height="24" rx="6" fill="#d5363a"/><path d="M5 8h14v9H5zM14 12h5" fill="#fff4e3" stroke="#d5363a"/></svg>';
const info = Object.freeze({
  uuid: crypto.randomUUID?.() ?? '4b4f524c-0000-4000-8000-000000000000',
  name: 'Test wallet (play money)',
  rdns: 'city.test-wallet',
  icon: `data:image/svg+xml,${encodeURIComponent(picture)}`,
});
const detail = Object.freeze({ info, provider });

function announce() {
  window.dispatchEvent(new CustomEvent('eip6963:announceProvider', { detail }));
}

export const testWallet = {
  provider,
  /** What the player can pay with, as text. */
  balance: async () => (await wallet()).balance(),
  /** For tests: simulates errors, and switches between both accounts. */
  misbehave,
  useAccount: async (number: 0 | 1) => (await wallet()).useAccount(number),
};

globalThis.testWallet = testWallet;
Object.defineProperty(window, 'ethereum', { value: provider, writable: true, configurable: true });
window.addEventListener('eip6963:requestProvider', announce);
announce();
