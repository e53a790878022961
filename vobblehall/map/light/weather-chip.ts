import { MINUTE } from '../../../records/time.ts';
import { slot } from '../../core/slot.ts';
import { ENV, type Environment } from './environment.ts';
import { CUR, envUpdate, type Light } from './light.ts';
import { hasManySkies, WEATHERS, weatherNow } from './weather.ts';

const TIME_LABELS: Record<Environment['time'], string> = {
  auto: '🕒 Live time',
  day: '☀️ Day',
  sunset: '🌇 Sunset',
  night: '🌙 Night',
};

const WEATHER_LABELS: Record<Environment['wx'], string> = {
  live: '🌦 Live weather',
  clear: '☀️ Clear',
  cloudy: '☁️ Clouds',
  rain: '🌧 Rain',
  snow: '❄️ Snow',
  fog: '🌫 Fog',
  storm: '⛈ Storm',
};

/** The light of the current map, if that never changes. */
export const ownLight = slot((): Light | undefined => undefined);

let nextMinute: ReturnType<typeof setTimeout> | undefined;

/** Shows the time and the weather above the map, and the player's choices on both buttons. Repeats every minute. */
export function wxChip(): void {
  const chip = document.getElementById('cwx');
  if (!chip) return;
  envUpdate();
  // The weather is New York's, but the time is the player's own.
  chip.textContent = [sky(), temperature(), clockText()].filter(Boolean).join(' · ');
  clearTimeout(nextMinute);
  nextMinute = setTimeout(wxChip, MINUTE - (Date.now() % MINUTE));
  // Hidden on maps whose light or weather never changes.
  write('ctime', TIME_LABELS[ENV.time], !ownLight(), daytime());
  write('cwxb', WEATHER_LABELS[ENV.wx], hasManySkies());
}

function sky(): string {
  const weather = weatherNow();
  const { name, symbol } = WEATHERS[weather];
  return `${weather === 'clear' && (ownLight() ?? CUR).day <= 0.3 ? '🌙' : symbol} ${name}`;
}

function daytime() {
  if (CUR.night > 0.5) return 'night';
  return CUR.dusk > 0.5 ? 'dusk' : 'day';
}

function temperature(): string {
  return ENV.wx === 'live' && ENV.live && hasManySkies()
    ? `New York ${Math.round(ENV.live.temp) || 0}°C`
    : '';
}

function clockText(): string {
  if (ownLight()?.night === 1) return 'Night';
  if (ENV.time !== 'auto') return { day: 'Day', sunset: 'Sunset', night: 'Night' }[ENV.time];
  return new Date().toLocaleTimeString([], { hour: '2-digit', minute: '2-digit' });
}

function write(id: string, text: string, isShown: boolean, value = ''): void {
  const button = document.getElementById(id);
  if (button) Object.assign(button, { textContent: text, hidden: !isShown, value });
}
