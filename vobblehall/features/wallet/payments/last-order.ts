import { once } from '../../../core/backend.ts';
import { ls, lss } from '../../../shared/device.ts';
import { LAST_ORDER_KEY, openPurchase } from './purchases.ts';

/**
 * Names the Web Lock that pages hold while their player chooses how to pay. The browser releases it with the page. Some
 * browsers have no locks.
 */
const lockOf = (ref: string) => `korl-order ${ref}`;
const locks = () => globalThis.navigator?.locks as LockManager | undefined;

/**
 * Cancels an order, by default the last one, unless a wallet was asked to pay for it or a page still has it open. An
 * open order counts towards the player's limits for an hour.
 */
export async function endLast(ref = ls<string | null>(LAST_ORDER_KEY, null)) {
  if (ref && (await locks()?.request(lockOf(ref), { ifAvailable: true }, (lock) => !lock))) return;
  if (ref && !openPurchase(ref)) await once('empire_korl_drop', { p_ref: ref }).catch(() => {});
  if (ls(LAST_ORDER_KEY, null) === ref) lss(LAST_ORDER_KEY, null);
}

/** Marks an order as open until the player stops waiting. Returns a function that ends it. */
export function markOrderOpen(ref: string, stopped: AbortSignal) {
  lss(LAST_ORDER_KEY, ref);
  let release = () => {};
  const isOver = new Promise<void>((done) => {
    release = done;
  });
  stopped.addEventListener('abort', release);
  const lock = locks()?.request(lockOf(ref), { mode: 'shared' }, () => isOver);
  return async () => {
    release();
    await lock;
    // Passes the reference, as another order may be the last one by now.
    await endLast(ref);
  };
}
