/** The hour that the player chose for the city, 13.5 being half past one; otherwise that of their own clock. */
export function hourOf(choice: unknown): number {
  if (choice === 'day') return 13;
  if (choice === 'sunset') return 19.4;
  if (choice === 'night') return 23.3;
  const now = new Date();
  return now.getHours() + now.getMinutes() / 60 + now.getSeconds() / 3600;
}

/** How light it is at an hour, 0 to 1. */
export function daylight(hour: number): number {
  return Math.min(1, Math.max(0, hour < 13 ? (hour - 5.5) / 2 : (21.5 - hour) / 2.9));
}
