import { korlFor } from '../../records/wallet/payments.ts';
import { ZEZO } from '../map/state.ts';
import { pts } from '../shared/format.ts';

/** What the player pays the city of a price that is the same for all. What the server tells for them is theirs already. */
export function ownKorl(korl: number) {
  return korlFor(korl, ZEZO.me?.korl_share);
}

/** The same as they read it. */
export function inKorl(korl: number) {
  return `${pts(ownKorl(korl))} $KORL`;
}
