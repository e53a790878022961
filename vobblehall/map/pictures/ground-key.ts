import { CUR } from '../light/light.ts';
import { ZEZO } from '../state.ts';
import { mRot } from '../view/turns.ts';

let asked = 0;

/** Asks for new pictures of the ground although neither the city nor its light has changed. */
export function groundChanged() {
  asked++;
}

/**
 * What every picture of the ground depends on. The light counts in steps, so that a picture lasts some minutes. The main
 * city's ground is turned as a picture.
 */
export function groundKey() {
  const { day, dusk, gray, w } = CUR;
  const wet = w === 'rain' || w === 'storm';
  const turn = ZEZO.world ? mRot() : 0;
  const light = [Math.round(day * 20), Math.round(dusk * 10), Math.round(gray * 10), w === 'snow', wet];
  return [...light, turn, asked].join('|');
}
