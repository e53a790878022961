import { ls } from '../../shared/device.ts';

export type Weather = 'clear' | 'cloudy' | 'fog' | 'rain' | 'snow' | 'storm';

/** What the weather service last said about the city's sky. */
export interface LiveWeather {
  /** The WMO weather code. */
  code: number;
  /** Cloud cover in per cent. */
  cloud: number;
  /** °C */
  temp: number;
  /** km/h */
  wind: number;
}

/**
 * The light that the player chose, the weather, and the pictures that are kept for that light: whoever keeps
 * one here adds its field from its own file.
 */
export interface Environment {
  time: (typeof TIMES)[number];
  wx: (typeof SKIES)[number];
  live: LiveWeather | null;
  /** When the live weather was last asked for. */
  fetchedAt: number;
}

/** What the clock button steps through, "auto" being the player's own clock. */
export const TIMES = ['auto', 'day', 'sunset', 'night'] as const;
/** What the weather button steps through. */
export const SKIES = ['live', 'clear', 'cloudy', 'rain', 'snow', 'fog', 'storm'] as const;

export const ENV: Environment = {
  time: kept('korl-city-time', TIMES),
  wx: kept('korl-city-wx', SKIES),
  live: null,
  fetchedAt: 0,
};

function kept<T extends string>(key: string, choices: readonly [T, ...T[]]) {
  const value = ls<unknown>(key, null);
  return choices.find((choice) => choice === value) ?? choices[0];
}
