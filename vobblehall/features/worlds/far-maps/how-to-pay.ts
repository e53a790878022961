import { percent } from '../../../../records/text.ts';
import { citySale, KORL_DISCOUNT, MAX_KORL } from '../../../../records/wallet/payments.ts';
import { pts } from '../../../shared/format.ts';

/** The ways to pay for everything on the far maps. */
export const HOW_TO_PAY = `Pay with $KORL (${percent(KORL_DISCOUNT)} cheaper, ${citySale.burned}% burned) or with AVAX or any token. No item ever costs more than ${pts(MAX_KORL)} $KORL.`;
