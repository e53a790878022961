/** The server's time, in milliseconds, as the clocks of devices may be minutes off. */
export function cityNow() {
  return Date.now() + (globalThis.korlAhead ?? 0);
}

/** Corrects the city's time by a timestamp from the server, taken between `askedAt` and now. */
export function syncTime(serverTime: string | null, askedAt: number) {
  const time = Date.parse(serverTime ?? '');
  if (!time) return;
  const [least, most] = [time - Date.now(), time - askedAt];
  globalThis.korlAhead = Math.min(Math.max(globalThis.korlAhead ?? 0, least), most);
}
