import { HOUR } from '../../records/time.ts';
import { json, type Routes } from '../http/http.ts';

/** A slow wave between 0 and 1 that hardly repeats. */
function wave(now: number, hours: number) {
  const angle = (now / HOUR / hours) * 2 * Math.PI;
  return 0.5 + (Math.sin(angle) + Math.sin(angle * 0.618 + 1)) / 4;
}

/** The weather code of the World Meteorological Organization. */
function codeOf(cloud: number, rain: number, warmth: number) {
  if (rain > 2) return 95;
  if (rain > 0) return warmth < 1 ? 73 : 63;
  if (cloud > 75) return 3;
  return cloud > 35 ? 2 : 0;
}

/** Stands in for the forecast service: New York's seasons, with clouds that change within days. */
export const weather: Routes = {
  'GET /outside/weather/v1/forecast'() {
    const now = Date.now();
    const cloud = Math.round(100 * wave(now, 31));
    const rain = Math.max(0, wave(now, 31) + wave(now, 13) - 1.45) * 8;
    const season = Math.cos((2 * Math.PI * (now / HOUR / 24 - 200)) / 365.25);
    const time = Math.cos((2 * Math.PI * (now / HOUR - 20)) / 24);
    const warmth = 12 + 12 * season + 4 * time;
    return json({
      current: {
        weather_code: codeOf(cloud, rain, warmth),
        cloud_cover: cloud,
        temperature_2m: Math.round(warmth * 10) / 10,
        precipitation: Math.round(rain * 10) / 10,
        wind_speed_10m: Math.round(5 + 25 * wave(now, 17)),
      },
    });
  },
};
