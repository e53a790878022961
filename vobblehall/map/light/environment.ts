import { ls } from '../../shared/device.ts';

export type Weather = 'clear' | 'cloudy' | 'fog' | 'rain' | 'snow' | 'storm';

interface LiveWeather {
  /** A WMO weather code. */
  code: number;
  /** Per cent. */
  cloud: number;
  /** °C */
  temp: number;
  /** km/h */
  wind: number;
}

export interface Environment {
  time: (typeof TIMES)[number];
  wx: (typeof SKIES)[number];
  live: LiveWeather | null;
  /** When the live weather was last requested. */
  fetchedAt: number;
}

/** The choices of the clock button. "auto" is the time on the player's device. */
export const TIMES = ['auto', 'day', 'sunset', 'night'] as const;
export const SKIES = ['live', 'clear', 'cloudy', 'rain', 'snow', 'fog', 'storm'] as const;

export const ENV: Environment = {
  time: storedChoice('korl-city-time', TIMES),
  wx: storedChoice('korl-city-wx', SKIES),
  live: null,
  fetchedAt: 0,
};

function storedChoice<T extends string>(key: string, choices: readonly [T, ...T[]]) {
  const value = ls<unknown>(key, null);
  return choices.find((choice) => choice === value) ?? choices[0];
}
