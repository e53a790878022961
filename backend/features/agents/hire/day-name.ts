const words = new Intl.DateTimeFormat('en-GB', {
  timeZone: 'Europe/Amsterdam',
  weekday: 'short',
  day: 'numeric',
  month: 'short',
});

/** "Tue 5 May", as the city counts its days. */
export function dayName(at: Date) {
  return words.format(at).replace(',', '');
}
