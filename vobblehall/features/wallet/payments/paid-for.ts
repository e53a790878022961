import { slot } from '../../../core/slot.ts';
import type { Purchase } from './purchases.ts';

/** Something has been paid for and handed over. Features read again what it changes. */
export const paidFor = slot((_purchase: Purchase) => {});

/** Why something couldn't be handed over, by the city's reason, where that differs from what it says before a payment. */
export const tooLate = new Map([
  ['listing_gone', 'Someone was just ahead of you.'],
  ['paid_twice', 'This was paid for already, from another device or wallet.'],
  ['price_old', 'Your payment came after its price had run out.'],
]);
