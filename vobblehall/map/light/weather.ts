import { slot } from '../../core/slot.ts';
import { ENV, SKIES, type Weather } from './environment.ts';

/** `cloud` is used without live data. `gray` is how much the weather desaturates colours. */
export const WEATHERS: Record<Weather, { name: string; symbol: string; cloud: number; gray: number }> = {
  clear: { name: 'Clear', symbol: '☀️', cloud: 0.12, gray: 0 },
  cloudy: { name: 'Cloudy', symbol: '☁️', cloud: 0.65, gray: 0.12 },
  fog: { name: 'Fog', symbol: '🌫️', cloud: 0.5, gray: 0.35 },
  rain: { name: 'Rain', symbol: '🌧️', cloud: 0.85, gray: 0.28 },
  snow: { name: 'Snow', symbol: '❄️', cloud: 0.8, gray: 0.18 },
  storm: { name: 'Storm', symbol: '⛈️', cloud: 0.95, gray: 0.4 },
};

/** Adapts the city's weather to the current map: on Zare Vurez, it never snows. */
export const weatherHere = slot((city: Weather) => city);

/** The weather on screen: the player's choice, or else the live one. Clear until that is loaded. */
export function weatherNow(): Weather {
  if (ENV.wx !== 'live') return weatherHere(ENV.wx);
  return weatherHere(ENV.live ? wxKind(ENV.live.code) : 'clear');
}

/** The weather that players can choose on this map. */
export function skiesHere() {
  return SKIES.filter((sky) => sky === 'live' || weatherHere(sky) === sky);
}

/** Whether the weather on this map ever changes. */
export function hasManySkies() {
  return skiesHere().length > 2;
}

export function cloudCover(): number {
  if (ENV.wx === 'live' && ENV.live && hasManySkies()) return Math.max(0.05, ENV.live.cloud / 100);
  return WEATHERS[weatherNow()].cloud;
}

/** Converts a WMO weather code. */
export function wxKind(code: unknown): Weather {
  const wmo = Number(code);
  if (wmo === 0 || wmo === 1) return 'clear';
  if (wmo <= 3) return 'cloudy';
  if (wmo === 45 || wmo === 48) return 'fog';
  if ((wmo >= 71 && wmo <= 77) || wmo === 85 || wmo === 86) return 'snow';
  if (wmo >= 95) return 'storm';
  return wmo >= 51 ? 'rain' : 'clear';
}
