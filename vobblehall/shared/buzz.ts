import { settings } from './settings.ts';

/** Vibrates, unless switched off in the settings. A list alternates vibration and pauses, in milliseconds. */
export function buzz(milliseconds: number | number[]) {
  if (settings().vib) navigator.vibrate?.(milliseconds);
}
