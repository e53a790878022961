import { timeZone } from '../../records/day.ts';
import { cityNow } from './city-clock.ts';
/** The game's time zone. */
export const TZ = timeZone;

/** Adds a missing @ to a typed player's name. Returns null if the name isn't valid. */
export function nameIn(typed: string) {
  const name = typed.trim().replace(/^(?!@)/, '@');
  return /^@\w{1,15}$/.test(name) ? name : null;
}

type Numeric = number | string | null | undefined;

/** A price in dollars: two decimals from $1 on, four significant digits below. */
export function usd(value: Numeric) {
  const dollars = Number(value);
  if (!(dollars > 0)) return '–';
  const digits =
    dollars >= 1
      ? { minimumFractionDigits: 2, maximumFractionDigits: 2 }
      : { minimumSignificantDigits: 4, maximumSignificantDigits: 4 };
  return `$${dollars.toLocaleString('en-US', digits)}`;
}

/** Much faster than `toLocaleString`. */
const whole = new Intl.NumberFormat('en-US');

export function pts(value: Numeric) {
  return whole.format(Math.round(Number(value)) || 0);
}

/** Prevents a line break between an amount and its ¢. */
export function unbroken(text: string) {
  return text.replaceAll(' ¢', '\u00a0¢');
}

/** Such as "1 vote" or "1,200 votes". */
export function counted(count: number, noun: string) {
  return `${pts(count)} ${noun}${count === 1 ? '' : 's'}`;
}

/** Abbreviates an amount, such as 1.2M or 350K. */
export function v3s(amount: number) {
  if (amount >= 1e6) return `${Number((amount / 1e6).toFixed(1))}M`;
  return amount >= 1000 ? `${Math.round(amount / 1000)}K` : String(Math.round(amount));
}

export function pct(value: Numeric, decimals = 2) {
  // Rounded first, so that zero gets no sign.
  const percent = Number((Number(value) || 0).toFixed(decimals));
  return `${percent > 0 ? '+' : ''}${percent.toFixed(decimals)}%`;
}

/** Such as "+0.0%" or "-2.5%". A tiny loss is "0.0%". */
export function changeInPercent(change: number, decimals = 1) {
  return `${change >= 0 ? '+' : ''}${Number(change.toFixed(decimals)).toFixed(decimals)}%`;
}

/** The CSS class that colours a gain or a loss. */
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

/** Creates the formatter on first use, as that is slow, and pages need none while they load. */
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

/** Date, time and weekday in the player's time zone. */
export function fmtOwnWhen(time: string) {
  return ownWithWeekday(new Date(time));
}

/** Date and time in the game's time zone, which the trading floor uses. */
export function fmtShort(time: string) {
  return onTheFloor(new Date(time));
}

/** Date and time in the player's time zone. */
export function fmtOwnShort(time: string) {
  return ownWithoutWeekday(new Date(time));
}

/** Formats a calendar day (YYYY-MM-DD), which is the same in all time zones. */
export function fmtDay(day: string) {
  return calendarDay(new Date(day));
}

/** The date in the player's time zone. */
export function fmtDate(time: string) {
  return dayOnly(new Date(time));
}

/** The date with its year, in the player's time zone. */
export function fmtYear(time: string | number) {
  return inFull(new Date(time));
}

/** The time of day in the player's time zone. */
export function fmtClock(time: string) {
  return ownClock(new Date(time));
}

export function shortAddress(address: string) {
  return `${address.slice(0, 6)}…${address.slice(-4)}`;
}

/** Formats seconds in their two largest units, such as "2h 5m". */
export function dur(duration: number) {
  const seconds = Math.max(0, Math.round(duration));
  const minutes = Math.floor(seconds / 60);
  const hours = Math.floor(minutes / 60);
  const days = Math.floor(hours / 24);
  if (days) return `${days}d ${hours % 24}h`;
  if (hours) return `${hours}h ${minutes % 60}m`;
  return `${minutes}m ${String(seconds % 60).padStart(2, '0')}s`;
}

/** The time left until then, such as "2h 5m". */
export function timeUntil(time: string) {
  return dur((Date.parse(time) - cityNow()) / 1000);
}
