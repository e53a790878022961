import { ls } from '../../shared/device.ts';
import { nameIn } from '../../shared/format.ts';
import { signedIn } from '../corner/calls.ts';

/** Who collects the points: the player who is signed in, else the guest of this device. */
export function who() {
  return signedIn()?.handle ?? nameIn(String(ls('korl-name', '') ?? ''));
}

/** Where the player stands. */
export const S = {
  xp: 0,
  lv: 1,
  /** Checked in today. */
  done: false,
};
