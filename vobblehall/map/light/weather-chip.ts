import { ENV, type Environment } from './environment.ts';
import { CUR } from './light.ts';
import { WEATHERS, weatherNow } from './weather.ts';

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

/** Writes weather and time over the map, and the player's choices onto their two buttons. */
export function wxChip(): void {
  const chip = document.getElementById('cwx');
  if (!chip) return;
  chip.textContent = [sky(), temperature(), clockText()].filter(Boolean).join(' · ');
  write('ctime', TIME_LABELS[ENV.time]);
  write('cwxb', WEATHER_LABELS[ENV.wx]);
}

function sky(): string {
  const weather = weatherNow();
  const { name, symbol } = WEATHERS[weather];
  return `${weather === 'clear' && CUR.day <= 0.3 ? '🌙' : symbol} ${name}`;
}

function temperature(): string {
  return ENV.wx === 'live' && ENV.live ? `New York ${Math.round(ENV.live.temp) || 0}°C` : '';
}

function clockText(): string {
  if (ENV.time !== 'auto') return { day: 'Day', sunset: 'Sunset', night: 'Night' }[ENV.time];
  return new Date().toLocaleTimeString([], { hour: '2-digit', minute: '2-digit' });
}

function write(id: string, text: string): void {
  const button = document.getElementById(id);
  if (button) button.textContent = text;
}
