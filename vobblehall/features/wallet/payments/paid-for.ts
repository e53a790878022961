import { slot } from '../../../core/slot.ts';
import type { Purchase } from './purchases.ts';

/** Something has been paid for and handed over. Features read again what it changes. */
export const paidFor = slot((_purchase: Purchase) => {});

/** Why something couldn't be handed over, by the city's reason. Else somebody was faster. */
export const tooLate = new Map([['paid_twice', 'This was paid for already, from another device or wallet.']]);
