import { ls } from '../../shared/device.ts';
import { nameIn } from '../../shared/format.ts';
import { lastAccount } from '../../shared/sign-in-record.ts';
import { signedIn } from '../corner/calls.ts';

/** Who collects the points: the player who is signed in, else the guest of this device. */
export function who() {
  const name = nameIn(String(ls('korl-name', '') ?? ''));
  // The device keeps the name of whoever logs out, which is no guest's.
  const hasLeft = !ls('korl-auth', null) && name === lastAccount().handle;
  return signedIn()?.handle ?? (hasLeft ? null : name);
}

/** Where the player stands. */
export const S = {
  xp: 0,
  lv: 1,
  /** Checked in today. */
  done: false,
};
