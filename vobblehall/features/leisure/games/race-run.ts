/** The positions of the cars in a race: close together at first, and in the server's order at the finish. */
import { TRACK_LENGTH } from './street.ts';

/** Converts a car's time from twelfths of a second to seconds on screen. */
export function finishOf(time: number) {
  return time / 12;
}

/** The position of a car in plots. Behind the finish, it slows down. */
export function placeAt(seconds: number, time: number, index: number) {
  const part = seconds / finishOf(time);
  if (part >= 1) return TRACK_LENGTH + 2.4 * (1 - Math.exp(-2.4 * (part - 1) * 3));
  const swing = Math.sin(6.4 * part + 1.9 * index) * Math.sin(Math.PI * part) ** 1.5;
  return TRACK_LENGTH * part ** 1.3 + 0.9 * swing;
}
