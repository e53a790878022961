import { settings } from './settings.ts';

/** Lets a phone be felt for some milliseconds, or in turns with pauses, unless the player has switched that off. */
export function buzz(milliseconds: number | number[]) {
  if (settings().vib) navigator.vibrate?.(milliseconds);
}
