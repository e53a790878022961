import { buildMinutes } from '../../../records/building-time.ts';

/** In seconds, such as for the time until a building opens. */
export function timeLeft(duration: number) {
  const seconds = Math.round(duration);
  const minutes = Math.floor(seconds / 60);
  if (minutes >= 60) return `${Math.floor(minutes / 60)}h ${minutes % 60}m`;
  return minutes ? `${minutes}m ${seconds % 60}s` : `${seconds}s`;
}

/** In minutes, for messages that disappear before seconds could be read. */
export function minutesLeft(duration: number) {
  const minutes = Math.max(1, Math.ceil(duration / 60));
  return minutes >= 60 ? `${Math.floor(minutes / 60)}h ${minutes % 60}m` : `${minutes}m`;
}

/** The message for players who have paid for a building. */
export function saidBuilt(name: string, cost: number) {
  const minutes = buildMinutes(cost);
  return minutes ? `🏗️ ${name} opens in ${minutesLeft(60 * minutes)}.` : `🏗️ ${name} built!`;
}
