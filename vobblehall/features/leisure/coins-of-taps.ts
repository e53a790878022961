import { ZEZO } from '../../map/state.ts';
import { cityLoaded, zezoLoad0 } from '../../map/sync/loading.ts';
import { showPurse } from '../../panel/panel-tabs.ts';
import { underWay } from './taps.ts';

/** Orders what happens here: taps end and a load begins within the same millisecond. */
let moment = 0;

/** The payments by taps since the server last told how much the player has; when each was done there. */
const recent = new Set<{ done: number }>();
let began = 0;
let me = ZEZO.me;

/** Shows at once what a tap brings or costs. */
export function payAtOnce(coins: number) {
  if (!coins || !ZEZO.me) return;
  ZEZO.me.balance += coins;
  showPurse();
  const payment = { done: Number.POSITIVE_INFINITY };
  recent.add(payment);
  // The tap itself follows in a moment.
  queueMicrotask(async () => {
    await underWay();
    payment.done = ++moment;
  });
}

/** Leaves the purse as it is until something is over whose end it would give away. Returns what lets it go on. */
export function holdPurse() {
  const game = { done: Number.POSITIVE_INFINITY };
  recent.add(game);
  return () => {
    game.done = ++moment;
  };
}

/**
 * An answer that was asked for before all taps were done may know of some and not of others. The purse stays as they have
 * left it, until the load that follows them.
 */
export function install() {
  zezoLoad0.wrap('coins of taps', (load) => (force) => {
    if (!ZEZO.loading) began = ++moment;
    return load(force);
  });
  cityLoaded.after('coins of taps', () => {
    if (ZEZO.me === me) return;
    const shown = me?.balance;
    me = ZEZO.me;
    for (const payment of recent) if (payment.done < began) recent.delete(payment);
    if (recent.size && me && shown !== undefined) me.balance = shown;
  });
}
