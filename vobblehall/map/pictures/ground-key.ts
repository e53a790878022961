import { CUR } from '../light/light.ts';
import { ZEZO } from '../state.ts';
import { mRot } from '../view/turns.ts';

let repaints = 0;

/** Forces a repaint of the ground. */
export function groundChanged() {
  repaints++;
}

/**
 * The cache key of the ground. Rounds the light, so that pictures last some minutes. Only the main city's ground is
 * rotated as a picture, so its key needs no rotation.
 */
export function groundKey() {
  const { day, dusk, gray, w } = CUR;
  const wet = w === 'rain' || w === 'storm';
  const turn = ZEZO.world ? mRot() : 0;
  const light = [Math.round(day * 20), Math.round(dusk * 10), Math.round(gray * 10), w === 'snow', wet];
  return [...light, turn, repaints].join('|');
}
