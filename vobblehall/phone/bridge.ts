/** What the game asks of the phone. */
export interface Phone {
  /** Opens an address outside the game. */
  openUrl(address: string): void;
  vibrate(milliseconds: number): void;
  version(): string;
  setOrientation(to: 'landscape' | 'auto'): void;
  /** The platform's wallet app: 0 missing, 1 too old, 2 ready. */
  walletInstalled(): 0 | 1 | 2;
  /** Whether an app is there, by its name in the phone's store. */
  hasApp(store: string): boolean;
  /** Opens a link of a wallet app, and tells whether there was one for it. */
  openWalletLink(address: string): boolean;
}

/** What only the phone app can do. */
export interface Bridge extends Phone {
  /** Opens the place where the wallet app is found, or its newer version. */
  getWallet(): void;
  /** Asks the wallet app. Its answer comes to `__zezoWallet` under the same id. */
  walletRequest(id: string, request: string): void;
}

/** The browser in its place, for a game that was opened from the home screen. */
const browser: Phone = {
  openUrl(address) {
    window.open(address, '_blank', 'noopener');
  },
  vibrate(milliseconds) {
    navigator.vibrate?.(milliseconds);
  },
  version: () => 'web',
  setOrientation() {},
  walletInstalled: () => 0,
  hasApp: () => false,
  openWalletLink(address) {
    location.href = address;
    return true;
  },
};

/** Asks the phone for something. One that can't do it changes nothing in the game. */
export function phone<Answer>(ask: (phone: Phone) => Answer) {
  try {
    return ask(globalThis.DeduVevu ?? browser);
  } catch {
    return undefined;
  }
}
