import { normalized } from './projection.ts';
import type { Point } from './solid.ts';

/** Where the sun (by night the moon) stands: to the left, in front and high. */
export const SUN = normalized([0.42, 1.08, 0.84]);

export interface Daylight {
  readonly sun: Point;
  readonly zenith: Point;
  readonly horizon: Point;
  readonly bounce: Point;
  readonly exposure: number;
  readonly saturation: number;
  readonly shadow: Point;
  readonly shadowStrength: number;
}

export const DAY: Daylight = {
  sun: [2.8, 2.4, 1.82],
  zenith: [0.54, 0.62, 0.84],
  horizon: [0.98, 0.9, 0.84],
  bounce: [0.62, 0.5, 0.34],
  exposure: 0.48,
  saturation: 1.22,
  shadow: [0.03, 0.05, 0.12],
  shadowStrength: 0.78,
};

export const NIGHT: Daylight = {
  sun: [0.17, 0.24, 0.46],
  zenith: [0.1, 0.14, 0.33],
  horizon: [0.16, 0.18, 0.36],
  bounce: [0.06, 0.05, 0.08],
  exposure: 0.62,
  saturation: 1.18,
  shadow: [0, 0.005, 0.03],
  shadowStrength: 0.6,
};
