import { CUR } from '../light/light.ts';

let asked = 0;

/** Asks for new pictures of the ground although neither the city nor its light has changed. */
export function groundChanged() {
  asked++;
}

/** What every picture of the ground depends on. The light counts in steps, so that a picture lasts some minutes. */
export function groundKey() {
  const { day, dusk, gray, w } = CUR;
  const wet = w === 'rain' || w === 'storm';
  return [Math.round(day * 20), Math.round(dusk * 10), Math.round(gray * 10), w === 'snow', wet, asked].join(
    '|',
  );
}
