import { myKey } from '../../../map/plots/identity.ts';
import { storeOwn } from '../../../map/sync/device-copy.ts';
import { ls, lss } from '../../../shared/device.ts';

/** A payment that is stored on the device until the server knows its result. */
export interface Purchase {
  /** The reference of the order, for the contract and the server. */
  ref: string;
  /** Identifies what is bought, including its arguments. */
  thing: string;
  /** The name of the purchase, and the message after its delivery. */
  label: string;
  success: string;
  buyer: string;
  /** When the wallet was asked, or when it has paid. */
  at: number;
  /** The wallet was asked to pay, and hasn't refused. */
  isAsked?: boolean;
  /** The last transaction, and its chain if that isn't the city's. */
  tx?: string;
  chain?: number;
  /** The edge function that knows the result, by default `zezo-pay`, and a message for payments that come too late. */
  door?: string;
  amends?: string;
}

/** Used as `door` if only the chain knows the result. */
export const CHAIN = 'chain';

const STORAGE_KEY = 'korl-city-pays';
/** The storage key for the reference of the last order, whether it was paid or not. */
export const LAST_ORDER_KEY = 'korl-last-order';
/** The purchases of this page, for browsers that block storage. */
const open = new Map<string, Purchase>();

export function openPurchase(ref: string) {
  return open.get(ref) ?? storedPurchases().find((purchase) => purchase.ref === ref);
}

/** Returns the player's purchases on this device that haven't been delivered. */
export function openPurchases() {
  // Other tabs remove their purchases from the storage once they are done.
  const others = storedPurchases().filter(({ ref }) => !open.has(ref));
  return [...others, ...open.values()].filter(({ buyer }) => buyer === myKey());
}

export function storePurchase(purchase: Purchase) {
  open.set(purchase.ref, purchase);
  storeOwn(STORAGE_KEY, [...storedWithout(purchase.ref), purchase]);
}

/** Whether a payment is on its way. */
export function isPending(purchaseKey: string) {
  return openPurchases().some((purchase) => purchase.thing === purchaseKey && purchase.tx);
}

export function forgetPurchase(ref: string) {
  open.delete(ref);
  const left = storedWithout(ref);
  lss(STORAGE_KEY, left.length ? left : null);
}

/** Includes those of other tabs, which share the storage. */
function storedWithout(ref: string) {
  return storedPurchases().filter((purchase) => purchase.ref !== ref);
}

function storedPurchases() {
  const saved = ls<Purchase[]>(STORAGE_KEY, []);
  return Array.isArray(saved) ? saved.filter((purchase) => purchase?.ref) : [];
}
