import { once } from '../../../core/backend.ts';
import { ls, lss } from '../../../shared/device.ts';
import { LAST, openPurchase } from './purchases.ts';

/** Pages share it while their player chooses how to pay. It ends with them. Some browsers have no locks. */
const lockOf = (ref: string) => `korl-order ${ref}`;
const locks = () => globalThis.navigator?.locks as LockManager | undefined;

/**
 * Ends an order if no wallet was asked for it: the last one where none is named, also that of a page that was closed. Else
 * it would count for an hour among what its player may have. One that a page still asks about goes on.
 */
export async function endLast(ref = ls<string | null>(LAST, null)) {
  if (ref && (await locks()?.request(lockOf(ref), { ifAvailable: true }, (lock) => !lock))) return;
  if (ref && !openPurchase(ref)) await once('empire_korl_drop', { p_ref: ref }).catch(() => {});
  if (ls(LAST, null) === ref) lss(LAST, null);
}

/** Notes an order for which a wallet may be asked, until its player stops waiting. Answers with what ends it. */
export function noteOrder(ref: string, stopped: AbortSignal) {
  lss(LAST, ref);
  let letGo = () => {};
  const isOver = new Promise<void>((done) => {
    letGo = done;
  });
  stopped.addEventListener('abort', letGo);
  const held = locks()?.request(lockOf(ref), { mode: 'shared' }, () => isOver);
  return async () => {
    letGo();
    await held;
    // The last one may be another by now.
    await endLast(ref);
  };
}
