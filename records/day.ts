const day = new Intl.DateTimeFormat('sv-SE', { timeZone: 'Europe/Amsterdam' });

/** The game's date at some time, written YYYY-MM-DD. */
export function dayOf(time: Date) {
  return day.format(time);
}
