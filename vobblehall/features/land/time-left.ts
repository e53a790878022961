import { buildMinutes } from '../../../records/building-time.ts';

/** To the second, such as "4m 10s". */
export function timeLeft(duration: number) {
  const seconds = Math.round(duration);
  const minutes = Math.floor(seconds / 60);
  if (minutes >= 60) return `${Math.floor(minutes / 60)}h ${minutes % 60}m`;
  return minutes ? `${minutes}m ${seconds % 60}s` : `${seconds}s`;
}

/** Without seconds, for messages that disappear soon. */
export function minutesLeft(duration: number) {
  const minutes = Math.max(1, Math.ceil(duration / 60));
  return minutes >= 60 ? `${Math.floor(minutes / 60)}h ${minutes % 60}m` : `${minutes}m`;
}

/** The message for players who have paid for a building. */
export function builtMessage(name: string, cost: number) {
  const minutes = buildMinutes(cost);
  return minutes ? `🏗️ ${name} opens in ${minutesLeft(60 * minutes)}.` : `🏗️ ${name} built!`;
}
