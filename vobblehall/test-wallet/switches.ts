/** Simulated errors for tests. Stored for the tab, so that they survive a reload. */
export interface Switches {
  /** Answers all questions without showing them. */
  approve?: 'yes' | 'no';
  /** Claims to have changed the chain, but stays on the old one. */
  switching?: 'ignored';
  /**
   * `unanswered` sends the transaction, but never answers. `lost` returns a hash without sending anything. A number
   * delays the transaction by that many milliseconds.
   */
  sending?: 'unanswered' | 'lost' | number;
}

const KEY = 'test-wallet-switches';

export function switches(): Switches {
  return JSON.parse(sessionStorage.getItem(KEY) ?? '{}');
}

/** Replaces all switches. Without an argument, turns them off. */
export function misbehave(next: Switches = {}) {
  sessionStorage.setItem(KEY, JSON.stringify(next));
}
