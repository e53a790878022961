/** What the game can ask the phone to do. */
interface Phone {
  openUrl(address: string): void;
  vibrate(milliseconds: number): void;
  version(): string;
  setOrientation(to: 'landscape' | 'auto'): void;
  /** The platform's wallet app: 0 missing, 1 too old, 2 ready. */
  walletInstalled(): 0 | 1 | 2;
  /** Whether an app is installed, by its id in the phone's store. */
  hasApp(store: string): boolean;
  /** Returns false if no app can open the link. */
  openWalletLink(address: string): boolean;
}

/** What only the phone app can do. */
export interface Bridge extends Phone {
  /** Leads to the wallet app, or to its newer version. */
  getWallet(): void;
  /** Sends a request to the wallet app. The answer is passed to `__zezoWallet` with the same id. */
  walletRequest(id: string, request: string): void;
}

/** The fallback for a game that was opened from the home screen. */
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

/** Returns undefined if the phone can't do this. */
export function phone<Answer>(ask: (phone: Phone) => Answer) {
  try {
    return ask(globalThis.DeduVevu ?? browser);
  } catch {
    return undefined;
  }
}
