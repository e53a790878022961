/** What the phone app does for the page. */
export interface Bridge {
  /** Opens an address outside the game. */
  openUrl(address: string): void;
  vibrate(milliseconds: number): void;
  version(): string;
  setOrientation(to: 'landscape' | 'auto'): void;
}

/** The browser in its place, for a game that was opened from the home screen. */
const browser: Bridge = {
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
export function phone<Answer>(ask: (bridge: Bridge) => Answer) {
  try {
    return ask(globalThis.DeduVevu ?? browser);
  } catch {
    return undefined;
  }
}
