import { cityNow } from './city-clock.ts';
/** The time zone of the game's dates. */
export const TZ = 'Europe/Amsterdam';

/** The player's name that somebody typed, with its at sign; null when it can't be one. */
export function nameIn(typed: string) {
  const name = typed.trim().replace(/^(?!@)/, '@');
  return /^@\w{1,15}$/.test(name) ? name : null;
}

type Numeric = number | string | null | undefined;

/** A price in dollars: cents from one dollar up, four digits that matter below. */
export function usd(value: Numeric) {
  const dollars = Number(value);
  if (!(dollars > 0)) return '–';
  const digits =
    dollars >= 1
      ? { minimumFractionDigits: 2, maximumFractionDigits: 2 }
      : { minimumSignificantDigits: 4, maximumSignificantDigits: 4 };
  return `$${dollars.toLocaleString('en-US', digits)}`;
}

export function pts(value: Numeric) {
  return (Math.round(Number(value)) || 0).toLocaleString('en-US');
}

/** Keeps amounts of coins on one line with their sign. */
export function unbroken(text: string) {
  return text.replaceAll(' ¢', '\u00a0¢');
}

/** Such as "1 vote" or "1,200 votes". */
export function counted(count: number, what: string) {
  return `${pts(count)} ${what}${count === 1 ? '' : 's'}`;
}

/** A large amount in a few letters: 1.2M, 350K. */
export function v3s(amount: number) {
  if (amount >= 1e6) return `${Number((amount / 1e6).toFixed(1))}M`;
  return amount >= 1000 ? `${Math.round(amount / 1000)}K` : String(Math.round(amount));
}

export function pct(value: Numeric, decimals = 2) {
  // What rounds to nothing has no sign.
  const percent = Number((Number(value) || 0).toFixed(decimals));
  return `${percent > 0 ? '+' : ''}${percent.toFixed(decimals)}%`;
}

/** The class that colours a gain or a loss. */
export function sgn(value: Numeric) {
  const change = Number(value);
  if (change > 0) return 'up';
  return change < 0 ? 'dn' : '';
}

export function ago(time: string) {
  const seconds = (cityNow() - Date.parse(time)) / 1000;
  if (seconds < 90) return 'just now';
  if (seconds < 3600) return `${Math.round(seconds / 60)} min ago`;
  if (seconds < 86_400) return `${Math.round(seconds / 3600)}h ago`;
  return `${Math.round(seconds / 86_400)}d ago`;
}

/** Made with the first date, as the browser takes long for it: a page that opens has none to show. */
function british(options: Intl.DateTimeFormatOptions) {
  let format: Intl.DateTimeFormat | undefined;
  return (time: Date) => {
    format ??= new Intl.DateTimeFormat('en-GB', options);
    return format.format(time);
  };
}

const date = { day: 'numeric', month: 'short' } as const;
const clock = { hour: '2-digit', minute: '2-digit' } as const;
const onTheFloor = british({ ...date, ...clock, timeZone: TZ });
const dayOnly = british(date);
const calendarDay = british({ ...date, timeZone: 'UTC' });
const inFull = british({ ...date, year: 'numeric' });
const ownClock = british(clock);
const ownWithoutWeekday = british({ ...date, ...clock });
const ownWithWeekday = british({ weekday: 'short', ...date, ...clock });

/** A time with its weekday, on the player's own clock. */
export function fmtOwnWhen(time: string) {
  return ownWithWeekday(new Date(time));
}

/** When something happened on the trading floor, which keeps the game's hours for everybody. */
export function fmtShort(time: string) {
  return onTheFloor(new Date(time));
}

/** The same on the player's own clock, for all else. */
export function fmtOwnShort(time: string) {
  return ownWithoutWeekday(new Date(time));
}

/** A day written as YYYY-MM-DD, which is the same everywhere. */
export function fmtDay(day: string) {
  return calendarDay(new Date(day));
}

/** The day of a time, for the player's own clock. */
export function fmtDate(time: string) {
  return dayOnly(new Date(time));
}

/** The same with its year, for what is long ago or far ahead. */
export function fmtYear(time: string | number) {
  return inFull(new Date(time));
}

/** A time of the day, on the player's own clock. */
export function fmtClock(time: string) {
  return ownClock(new Date(time));
}

/** The two ends of a wallet's address. */
export function shortAddress(address: string) {
  return `${address.slice(0, 6)}…${address.slice(-4)}`;
}

/** A duration in its two largest units. */
export function dur(duration: number) {
  const seconds = Math.max(0, Math.round(duration));
  const minutes = Math.floor(seconds / 60);
  const hours = Math.floor(minutes / 60);
  const days = Math.floor(hours / 24);
  if (days) return `${days}d ${hours % 24}h`;
  if (hours) return `${hours}h ${minutes % 60}m`;
  return `${minutes}m ${String(seconds % 60).padStart(2, '0')}s`;
}

/** The same for how long it is until a time. */
export function timeUntil(time: string) {
  return dur((Date.parse(time) - cityNow()) / 1000);
}
