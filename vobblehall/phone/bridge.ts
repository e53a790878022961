/** What the game asks of the phone. */
export interface Phone {
  /** Opens an address outside the game. */
  openUrl(address: string): void;
  vibrate(milliseconds: number): void;
  version(): string;
  setOrientation(to: 'landscape' | 'auto'): void;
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
};

/** Asks the phone for something. One that can't do it changes nothing in the game. */
export function phone<Answer>(ask: (phone: Phone) => Answer) {
  try {
    return ask(globalThis.DeduVevu ?? browser);
  } catch {
    return undefined;
  }
}
