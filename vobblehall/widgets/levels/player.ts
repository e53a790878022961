import { ls, lss, rid } from '../../shared/device.ts';
import { nameIn } from '../../shared/format.ts';
import { signedIn } from '../corner/calls.ts';

/** Who collects the points: the player who is signed in, else the guest of this device. */
export function who() {
  return signedIn()?.handle ?? nameIn(String(ls('korl-name', '') ?? ''));
}

/** The id that a guest's name is bound to; the game knows it under the same key. */
export function device() {
  const known = ls<string | null>('korl-device', null) ?? rid();
  lss('korl-device', known);
  return known;
}

/** Where the player stands. */
export const S = {
  xp: 0,
  lv: 1,
  /** Checked in today. */
  done: false,
};
