import type { WalletProvider } from '../../vobblehall/shared/wallet-provider.ts';
import { announce } from './announce.ts';
import { chooserSheet } from './chooser-sheet.ts';
import { tesselWallet } from './tessel-wallet.ts';

type Listener = (value: unknown) => void;

const isWalletsOwnPage = () => /^\/privacy\/(wallet|tessel)\//.test(location.pathname);

/** With a Tessel wallet, `ethereum` leads to it or to the browser's own wallet, as the player chooses. */
export function walletChoice() {
  // Both apps have a wallet of their own, which shows what the player approves.
  if (globalThis.__korlanApp || globalThis.DeduVevu || isWalletsOwnPage()) return;
  const start = kept();
  if (!start?.tessel) return;
  const tessel = tesselWallet();
  globalThis.korlTessel = tessel;
  let browser = globalThis.ethereum;
  const listeners: [event: string, listener: Listener][] = [];

  const isTesselWanted = () => {
    const now = kept() ?? start;
    return start.everywhere || now.everywhere || now.picked === SETTINGS.tesselWallet;
  };
  const current = () => (browser && !isTesselWanted() ? browser : tessel);
  const isAsking = (method: string) =>
    method === 'eth_requestAccounts' &&
    !globalThis.__korlOwnPicker &&
    !isTesselWanted() &&
    kept()?.picked === null;

  const proxy: Chooser = {
    isKorlanChooser: true,
    get isKorlanTessel() {
      return current() === tessel;
    },
    get isMetaMask() {
      return Boolean(current().isMetaMask);
    },
    get selectedAddress() {
      return current().selectedAddress;
    },
    async request(asked) {
      const wallet = browser && isAsking(asked.method) ? await chooserSheet(tessel, browser) : current();
      return wallet.request(asked);
    },
    on(event, listener) {
      listeners.push([event, listener]);
      tessel.on(event, listener);
      browser?.on(event, listener);
      return proxy;
    },
    removeListener(event, listener) {
      const at = listeners.findIndex((one) => one[0] === event && one[1] === listener);
      if (at >= 0) listeners.splice(at, 1);
      tessel.removeListener(event, listener);
      browser?.removeListener(event, listener);
      return proxy;
    },
  };

  /** Some wallets set `ethereum` after the page has started. */
  function bring(wallet: WalletProvider | undefined) {
    if (wallet === proxy || wallet === tessel) return;
    browser = wallet;
    globalThis.__realEthereum = wallet;
    for (const [event, listener] of listeners) wallet?.on(event, listener);
  }

  try {
    Object.defineProperty(window, 'ethereum', {
      configurable: true,
      get: () => (globalThis.__korlOwnPicker && browser && !isTesselWanted() ? browser : proxy),
      set: bring,
    });
  } catch {
    // Another wallet has made `ethereum` read-only. The game still finds this one as `korlTessel`.
  }
  globalThis.__realEthereum = browser;
  globalThis.korlEthReal = () => browser;
  announce(tessel, 'browser');
}

interface Chooser extends WalletProvider {
  isKorlanChooser: true;
}

/** The player's wallet settings on this device. Undefined if the browser blocks storage. */
function kept() {
  try {
    return {
      tessel: Boolean(localStorage.getItem('korl-tlw')),
      everywhere: localStorage.getItem('korl-tlw-on') !== '0',
      picked: localStorage.getItem('korl-wp') || null,
    };
  } catch {
    return undefined;
  }
}
