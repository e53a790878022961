import { ls } from '../../shared/device.ts';
import { nameIn } from '../../shared/format.ts';
import { lastAccount } from '../../shared/sign-in-record.ts';
import { signedIn } from '../corner/calls.ts';

/** The signed-in player, or else the guest of this device. */
export function who() {
  const name = nameIn(String(ls('korl-name', '') ?? ''));
  // The device keeps the name of an account after it has signed out. That isn't a guest.
  const hasLeft = !ls('korl-auth', null) && name === lastAccount().handle;
  return signedIn()?.handle ?? (hasLeft ? null : name);
}

/** The player's progress. */
export const S = {
  xp: 0,
  lv: 1,
  /** Whether the player has checked in today. */
  done: false,
};
