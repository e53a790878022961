import { ZEZO } from '../../map/state.ts';
import { cityLoaded, zezoLoad0 } from '../../map/sync/loading.ts';
import { showPurse } from '../../panel/panel-tabs.ts';
import { underWay } from './taps.ts';

/** Orders what happens here: taps end and a load begins within the same millisecond. */
let moment = 0;

/** What taps have brought or cost since the server last told how much the player has; when it was done there. */
const recent = new Set<{ coins: number; done: number }>();
let began = 0;
let me = ZEZO.me;

/** Shows at once what a tap brings or costs. */
export function payAtOnce(coins: number) {
  if (!coins || !ZEZO.me) return;
  ZEZO.me.balance += coins;
  showPurse();
  const payment = { coins, done: Number.POSITIVE_INFINITY };
  recent.add(payment);
  // The tap itself follows in a moment.
  queueMicrotask(async () => {
    await underWay();
    payment.done = ++moment;
  });
}

/** An answer that was asked for before a tap doesn't know of it: the purse would fall back for a moment. */
export function install() {
  zezoLoad0.wrap('coins of taps', (load) => (force) => {
    if (!ZEZO.loading) began = ++moment;
    return load(force);
  });
  cityLoaded.after('coins of taps', () => {
    if (ZEZO.me === me) return;
    me = ZEZO.me;
    for (const payment of recent) {
      if (payment.done < began) recent.delete(payment);
      else if (me) me.balance += payment.coins;
    }
  });
}
