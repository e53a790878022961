/** Checks whether the player can pay. Call these before asking for details, which would otherwise be typed in vain. */
import { verified } from '../../core/player.ts';
import { GE } from '../../core/wallet/provider.ts';
import { refuse } from '../../map/sync/refusing.ts';

/** Whether the player can pay in $KORL. If not, tells them why. */
export function canPayKorl() {
  const refusal = whyNotPay();
  if (refusal) refuse(refusal);
  return !refusal;
}

function whyNotPay() {
  if (!verified()) return 'sign_in';
  if (!SETTINGS.cityPay) return 'no_pay_contract';
  return !GE() && 'no_wallet_to_pay';
}

export function hasWallet() {
  const wallet = GE();
  if (!wallet) refuse('no_wallet_here');
  return Boolean(wallet);
}
