/** Ways to misbehave, for tests. They last for the tab, so that a page can be loaded again half-way. */
export interface Switches {
  /** Answers every question without showing it. */
  approve?: 'yes' | 'no';
  /** Says that it changed the chain, and stays where it was. */
  switching?: 'ignored';
  /**
   * `unanswered` sends, but the page never hears of it. `lost` answers a hash that the chain never sees; a
   * number does so for that many milliseconds.
   */
  sending?: 'unanswered' | 'lost' | number;
}

const KEY = 'test-wallet-switches';

export function switches(): Switches {
  return JSON.parse(sessionStorage.getItem(KEY) ?? '{}');
}

/** Replaces all switches; without any it behaves again. */
export function misbehave(next: Switches = {}) {
  sessionStorage.setItem(KEY, JSON.stringify(next));
}
