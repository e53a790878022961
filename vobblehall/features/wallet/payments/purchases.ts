import { myKey } from '../../../map/plots/identity.ts';
import { keepOwn } from '../../../map/sync/device-copy.ts';
import { ls, lss } from '../../../shared/device.ts';

/** A payment that a wallet was asked for. The device remembers it until the city has answered. */
export interface Purchase {
  /** Ties the payment to what is bought, for the contract and for the city. */
  ref: string;
  /** What is bought, down to its arguments. */
  thing: string;
  /** What it is called, and what is said once it is the player's. */
  label: string;
  success: string;
  buyer: string;
  /** When the wallet was asked, and later when it had paid. */
  at: number;
  /** The wallet has been asked, and hasn't refused yet. */
  isAsked?: boolean;
  /** The last transaction, and the chain it was sent on when that isn't the city's. */
  tx?: string;
  chain?: number;
  /** Who knows what became of it, where that isn't the edge function for purchases, and how one that came late ends. */
  door?: string;
  amends?: string;
}

/** In place of a door of the city: nobody but the chain knows. */
export const CHAIN = 'chain';

const KEPT = 'korl-city-pays';
/** Where the device keeps the reference of the last order, whether or not a wallet was asked. */
export const LAST = 'korl-last-order';
/** Those of this page, for browsers that block their store. */
const open = new Map<string, Purchase>();

export function openPurchase(ref: string) {
  return open.get(ref) ?? stored().find((purchase) => purchase.ref === ref);
}

/** What the player has paid for here, or was about to, and isn't theirs yet. */
export function openPurchases() {
  // Another tab forgets its own there once the city has answered.
  const others = stored().filter(({ ref }) => !open.has(ref));
  return [...others, ...open.values()].filter(({ buyer }) => buyer === myKey());
}

export function keepPurchase(purchase: Purchase) {
  open.set(purchase.ref, purchase);
  keepOwn(KEPT, [...others(purchase.ref), purchase]);
}

/** Whether something was sent that hasn't come yet. */
export function isSent(thing: string) {
  return openPurchases().some((purchase) => purchase.thing === thing && purchase.tx);
}

export function forgetPurchase(ref: string) {
  open.delete(ref);
  const left = others(ref);
  lss(KEPT, left.length ? left : null);
}

/** Other tabs keep theirs in the same place. */
function others(ref: string) {
  return stored().filter((purchase) => purchase.ref !== ref);
}

function stored() {
  const kept = ls<Purchase[]>(KEPT, []);
  return Array.isArray(kept) ? kept.filter((purchase) => purchase?.ref) : [];
}
