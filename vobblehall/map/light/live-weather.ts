import { ENV } from './environment.ts';
import { wxChip } from './weather-chip.ts';

const QUARTER_OF_AN_HOUR = 15 * 60_000;
const NEW_YORK =
  'latitude=40.71&longitude=-74.01' +
  '&current=weather_code,cloud_cover,temperature_2m,precipitation,wind_speed_10m' +
  '&timezone=America%2FNew_York';

interface Forecast {
  current?: { weather_code: number; cloud_cover: number; temperature_2m: number; wind_speed_10m: number };
}

/** Requests the weather in New York, at most every 15 minutes. */
export async function wxFetch() {
  if (!SETTINGS.weather || Date.now() - ENV.fetchedAt < QUARTER_OF_AN_HOUR) return;
  ENV.fetchedAt = Date.now();
  try {
    const answer = await fetch(`${SETTINGS.weather}/v1/forecast?${NEW_YORK}`);
    const { current }: Forecast = await answer.json();
    if (current)
      ENV.live = {
        code: current.weather_code,
        cloud: current.cloud_cover,
        temp: current.temperature_2m,
        wind: current.wind_speed_10m,
      };
    wxChip();
  } catch {
    // The last known weather stays. Without any, it is clear.
  }
}
