import { ls, lss } from '../shared/device.ts';

/** The player's choices for the phone game. The record on the device holds those of the whole game too. */
const KEY = 'korl-city-set';
const kept = ls<Record<string, unknown> | null>(KEY, null);

export const SET = {
  /** Tones. */
  snd: kept?.snd !== false,
  /** Vibration. */
  vib: kept?.vib !== false,
  /** The phone stays sideways. */
  land: kept?.land === true,
  /** The battery saver. */
  eco: kept?.eco === true,
};

/** Keeps these four, and what other parts of the game have written beside them. */
export function saveSet() {
  lss(KEY, { ...ls<object | null>(KEY, null), ...SET });
}
