import { buildMinutes } from '../../../records/building-time.ts';

/** Until a building opens, down to the second. */
export function timeLeft(duration: number) {
  const seconds = Math.round(duration);
  const minutes = Math.floor(seconds / 60);
  if (minutes >= 60) return `${Math.floor(minutes / 60)}h ${minutes % 60}m`;
  return minutes ? `${minutes}m ${seconds % 60}s` : `${seconds}s`;
}

/** The same in minutes, as there is no time to read seconds. */
export function minutesLeft(duration: number) {
  const minutes = Math.max(1, Math.ceil(duration / 60));
  return minutes >= 60 ? `${Math.floor(minutes / 60)}h ${minutes % 60}m` : `${minutes}m`;
}

/** What players are told who have a building built for so many coins. */
export function saidBuilt(name: string, cost: number) {
  const minutes = buildMinutes(cost);
  return minutes ? `🏗️ ${name} opens in ${minutesLeft(60 * minutes)}.` : `🏗️ ${name} built!`;
}
