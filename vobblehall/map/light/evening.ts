import { blend, css, rgb } from './colours.ts';
import { CUR } from './light.ts';

/** How much light the lamps outside give, 0 to 1. They are lit long before it's dark. */
export function lamplight() {
  return Math.sqrt(Math.max(0, CUR.night - 0.05) / 0.95);
}

/** The colour of water in which the sky is seen, before the shades of the ground are laid over it. */
export function withSky(day: string, dusk: string, night = day) {
  return css(blend(blend(rgb(day), rgb(night), CUR.night), rgb(dusk), 0.85 * CUR.dusk), 1);
}
