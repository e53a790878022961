const words = new Intl.DateTimeFormat('en-GB', {
  timeZone: 'Europe/Amsterdam',
  weekday: 'long',
  day: 'numeric',
  month: 'long',
});

/** "Tuesday 5 May", as the city counts its days. */
export function dayName(at: Date) {
  return words.format(at).replace(',', '');
}
