import { korlFor } from '../../records/wallet/payments.ts';
import { ZEZO } from '../map/state.ts';
import { pts } from '../shared/format.ts';

/** Applies the player's discount to a general price. Prices that the server sends for a player already include it. */
export function discountedKorl(korl: number) {
  return korlFor(korl, ZEZO.me?.korl_share);
}

export function inKorl(korl: number) {
  return `${pts(discountedKorl(korl))} $KORL`;
}
