import { slot } from '../../../core/slot.ts';
import type { Purchase } from './purchases.ts';

/** Runs after a purchase was delivered. Features reload what it changes. */
export const paidFor = slot((_purchase: Purchase) => {});

/** Messages for paid orders that couldn't be delivered, by reason. All other reasons are in `CERR`. */
export const tooLate = new Map([
  ['listing_gone', 'Someone was just ahead of you.'],
  ['paid_twice', 'This was paid for already, from another device or wallet.'],
  ['price_old', 'Your payment came after its price had run out.'],
]);
