import type { Light } from '../../../map/light/light.ts';

/** It is always night in Vuvu Rud, and it always rains. Dusk is off as well, as it would dull the lights. */
export const NEONENV: Light = {
  day: 0,
  night: 1,
  dusk: 0,
  cloud: 0.05,
  gray: 0,
  w: 'rain',
  h: 23,
  sunX: 0.5,
  sdx: -0.6,
  sdy: 0.35,
};
