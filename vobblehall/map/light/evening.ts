import { blend, css, rgb } from './colours.ts';
import { CUR } from './light.ts';

/** The brightness of outdoor lamps, 0 to 1. They are lit long before it is dark. */
export function lamplight() {
  return Math.sqrt(Math.max(0, CUR.night - 0.05) / 0.95);
}

/** The colour of water that reflects the sky, before the ground is shaded. */
export function withSky(day: string, dusk: string, night = day) {
  return css(blend(blend(rgb(day), rgb(night), CUR.night), rgb(dusk), 0.85 * CUR.dusk), 1);
}
