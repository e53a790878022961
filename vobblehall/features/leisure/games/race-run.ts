/** Where the cars are while a race runs: close together at first, and at the finish in the order that the server has drawn. */
import { TRACK } from './street.ts';

/** Seconds that all cars need before their own times count, and how much of these is shown. */
const TOGETHER = 2.6;
const SHARE = 0.62;

/** Seconds that a car needs, from its time in twelfths of a second. */
export function finishOf(time: number) {
  return TOGETHER + (SHARE * time) / 12;
}

/** How far a car is after some seconds, in plots. Behind the finish it rolls out. */
export function placeAt(seconds: number, time: number, index: number) {
  const part = seconds / finishOf(time);
  if (part >= 1) return TRACK + 2.4 * (1 - Math.exp(-2.4 * (part - 1) * 3));
  const swing = Math.sin(6.4 * part + 1.9 * index) * Math.sin(Math.PI * part) ** 1.5;
  return TRACK * part ** 1.3 + 0.9 * swing;
}
