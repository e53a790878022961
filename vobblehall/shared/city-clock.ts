/**
 * The time in the city, in milliseconds. The clocks of many devices are minutes off, and what the server tells of times goes by
 * its own. For what only this device remembers, its own clock is as good.
 */
export function cityNow() {
  return Date.now() + (globalThis.korlAhead ?? 0);
}

/** Hears the city's time in an answer, which was true at some moment since it was asked for. A clock that agrees is believed. */
export function heardTime(told: string | null, askedAt: number) {
  const time = Date.parse(told ?? '');
  if (!time) return;
  const [least, most] = [time - Date.now(), time - askedAt];
  globalThis.korlAhead = Math.min(Math.max(globalThis.korlAhead ?? 0, least), most);
}
