import { blend, css, rgb } from './colours.ts';
import { CUR } from './light.ts';

/** How much light the lamps outside give, 0 to 1. They are lit long before it's dark. */
export function lamplight() {
  return Math.sqrt(Math.max(0, CUR.night - 0.05) / 0.95);
}

/** The colour of water in which the evening sky is seen. */
export function withSky(water: string, sky: string) {
  return css(blend(rgb(water), rgb(sky), 0.85 * CUR.dusk), 1);
}
