import { daylight, hourOf } from '../../shared/daylight.ts';
import { ENV, type Weather } from './environment.ts';
import { cloudCover, WEATHERS, weatherNow } from './weather.ts';

/** The light at a moment. Replace it instead of changing it, as others may still use it. */
export interface Light {
  /** Daylight, 0 to 1. */
  readonly day: number;
  /** 1 − `day`. */
  readonly night: number;
  /** The warm light of dawn and dusk, 0 to 1. */
  readonly dusk: number;
  readonly cloud: number;
  /** How much the weather desaturates colours, 0 to 1. */
  readonly gray: number;
  readonly w: Weather;
  /** 13.5 is half past one. */
  readonly h: number;
  /** The position of the sun across the screen, 0 to 1. */
  readonly sunX: number;
  /** The offset of a shadow for each pixel of height. */
  readonly sdx: number;
  readonly sdy: number;
}

/** Noon, for pictures that look the same at any hour. */
export const DAYENV: Light = {
  day: 1,
  night: 0,
  dusk: 0,
  cloud: 0.1,
  gray: 0,
  w: 'clear',
  h: 12,
  sunX: 0.5,
  sdx: -0.6,
  sdy: 0.35,
};

/** The current light. */
export let CUR: Light = { ...DAYENV, cloud: 0.2 };

export function inLight<T>(light: Light, draw: () => T): T {
  const previous = CUR;
  CUR = light;
  try {
    return draw();
  } finally {
    CUR = previous;
  }
}

/** Factors for the daylight. */
const DAYLIGHT_FACTORS = new Map<Weather, number>([
  ['rain', 0.78],
  ['storm', 0.62],
]);

export function isWet(): boolean {
  return CUR.w === 'rain' || CUR.w === 'storm';
}

/** Updates the light from the clock and the weather, once a frame. */
export function envUpdate(): void {
  const h = hourOf(ENV.time);
  const w = weatherNow();
  const { gray } = WEATHERS[w];
  // Rain clouds make the first windows and lamps light up at noon.
  const day = daylight(h) * (DAYLIGHT_FACTORS.get(w) ?? 1);
  const path = clamp((h - 6) / 14);
  const height = Math.max(0.15, Math.sin(path * Math.PI));
  const length = 0.35 + (1 - height) * 1.3;
  CUR = {
    day,
    night: 1 - day,
    dusk: Math.max(0, 1 - Math.abs(h - (h < 13 ? 6.8 : 19.6)) / 1.5) * (1 - gray * 0.8),
    cloud: cloudCover(),
    gray,
    w,
    h,
    sunX: 0.08 + path * 0.84,
    sdx: (0.5 - path) * 2 * length,
    sdy: 0.35 * length + 0.1,
  };
}

function clamp(value: number): number {
  return Math.min(1, Math.max(0, value));
}
