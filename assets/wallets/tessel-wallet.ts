import type { WalletProvider } from '../../vobblehall/shared/wallet-provider.ts';

type Listener = (value: unknown) => void;

/** The wallet's scripts in loading order, with the global that each one defines. */
const scripts = [
  ['config.js?v=13', 'KORL_PRIV'],
  ['keystore.js?v=15', 'KorlKeys'],
  ['xmss.js?v=15', 'KorlXmss'],
  ['stealth.js?v=15', 'KorlStealth'],
  ['pqstealth.js?v=2', 'KorlPQStealth'],
  ['tlwallet.js?v=25', 'KorlTLW'],
] as const;

/** A placeholder for the Tessel wallet. Loads the large scripts of the wallet on first use. */
export function tesselWallet(): WalletProvider {
  const listeners = new Map<string, Set<Listener>>();
  let opened: WalletProvider | undefined;
  let opening: Promise<WalletProvider> | undefined;

  async function open() {
    for (const [file, made] of scripts) if (!(made in globalThis)) await loadScript(`/privacy/${file}`);
    const wallet = KorlTLW.provider();
    for (const [event, added] of listeners) for (const listener of added) wallet.on(event, listener);
    opened = wallet;
    return wallet;
  }

  /** Concurrent requests share one attempt to load. After a failure, the next request tries again. */
  function wallet() {
    opening ??= open().catch((failure) => {
      opening = undefined;
      throw failure;
    });
    return opening;
  }

  const provider: WalletProvider = {
    isKorlanTessel: true,
    isMetaMask: false,
    request: async (asked) => (await wallet()).request(asked),
    on(event, listener) {
      const added = listeners.get(event) ?? new Set();
      listeners.set(event, added);
      if (!added.has(listener)) opened?.on(event, listener);
      added.add(listener);
      return provider;
    },
    removeListener(event, listener) {
      listeners.get(event)?.delete(listener);
      opened?.removeListener(event, listener);
      return provider;
    },
  };
  return provider;
}

function loadScript(address: string) {
  return new Promise<void>((loaded, failed) => {
    const script = document.createElement('script');
    script.src = address;
    script.onload = () => loaded();
    script.onerror = () => {
      script.remove();
      failed(new Error('The Tessel wallet could not be loaded. Check your connection and try again.'));
    };
    document.head.append(script);
  });
}
