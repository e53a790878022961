/** The hour to show the city at: the player's choice, or the time on their device. 13.5 is half past one. */
export function hourOf(choice: unknown): number {
  if (choice === 'day') return 13;
  if (choice === 'sunset') return 19.4;
  if (choice === 'night') return 23.3;
  const now = new Date();
  return now.getHours() + now.getMinutes() / 60 + now.getSeconds() / 3600;
}

/** Brightness at an hour, from 0 to 1. */
export function daylight(hour: number): number {
  return Math.min(1, Math.max(0, hour < 13 ? (hour - 5.5) / 2 : (21.5 - hour) / 2.9));
}
