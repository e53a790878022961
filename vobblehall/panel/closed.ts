import type { MeRecord } from '../../records/city.ts';
import { refuse } from '../map/sync/refusing.ts';

/** Closes a button for now, by the code of a refusal. A press tells why, with the way to what is missing. */
export function closeFor(button: HTMLButtonElement, refusal: string | false | undefined) {
  if (!refusal) return;
  button.ariaDisabled = 'true';
  button.onclick = () => refuse(refusal);
}

/**
 * Why the player can't pay so many coins now, by the code of its refusal. While their coins aren't known, the server says
 * whether they are enough.
 */
export function whyNotPay(me: Pick<MeRecord, 'balance'> | null, price: number) {
  if (!me) return false;
  if (me.balance < 0) return 'in_debt';
  return me.balance < price && 'no_coins';
}
