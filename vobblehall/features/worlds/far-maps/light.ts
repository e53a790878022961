import type { Light } from '../../../map/light/light.ts';

/** Vuvu Rud never sees the sun: not even a last gleam, which would dull all its lights. */
export const NEONENV: Light = {
  day: 0,
  night: 1,
  dusk: 0,
  cloud: 0.05,
  gray: 0,
  w: 'clear',
  h: 23,
  sunX: 0.5,
  sdx: -0.6,
  sdy: 0.35,
};
