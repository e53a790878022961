import { ZEZO } from '../../map/state.ts';
import { cityLoaded, zezoLoad0 } from '../../map/sync/loading.ts';
import { showBalance } from '../../panel/panel-tabs.ts';
import { pendingTaps } from './taps.ts';

/** A logical clock, as a tap may end and a load begin within the same millisecond. */
let clock = 0;

/** Payments that the next loaded balance may not include, with the time when the server finished them. */
const recent = new Set<{ done: number }>();
let began = 0;
let me = ZEZO.me;

/** Updates the balance on screen before the server has answered. */
export function updateBalance(coins: number) {
  if (!coins || !ZEZO.me) return;
  ZEZO.me.balance += coins;
  showBalance();
  const payment = { done: Number.POSITIVE_INFINITY };
  recent.add(payment);
  // The request for the tap is sent right after this.
  queueMicrotask(async () => {
    await pendingTaps();
    payment.done = ++clock;
  });
}

/** Freezes the balance while it would reveal the result of a running game. Returns a function that releases it. */
export function freezeBalance() {
  const game = { done: Number.POSITIVE_INFINITY };
  recent.add(game);
  return () => {
    game.done = ++clock;
  };
}

/**
 * A load that began before the last tap may include only some taps, so the balance on screen stays until the next load.
 */
export function install() {
  zezoLoad0.wrap('coins of taps', (load) => (force) => {
    if (!ZEZO.loading) began = ++clock;
    return load(force);
  });
  cityLoaded.after('coins of taps', () => {
    if (ZEZO.me === me) return;
    const balance = me?.balance;
    me = ZEZO.me;
    for (const payment of recent) if (payment.done < began) recent.delete(payment);
    if (recent.size && me && balance !== undefined) me.balance = balance;
  });
}
