/** What takes a wallet in this browser. Every question comes after it: else players answer, and are refused. */
import { verified } from '../../core/player.ts';
import { GE } from '../../core/wallet/provider.ts';
import { refuse } from '../../map/sync/refusing.ts';

/** Whether the player can pay in $KORL. Whoever can't is told why. */
export function mayPayKorl() {
  const refusal = whyNotPay();
  if (refusal) refuse(refusal);
  return !refusal;
}

function whyNotPay() {
  if (!verified()) return 'sign_in';
  if (!SETTINGS.cityPay) return 'no_pay_contract';
  return !GE() && 'no_wallet_to_pay';
}

/** Whether there is one to trade with. Whoever has none is told so. */
export function hasWallet() {
  const wallet = GE();
  if (!wallet) refuse('no_wallet_here');
  return Boolean(wallet);
}
