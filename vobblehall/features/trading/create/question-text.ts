/*
 * Builds the texts of questions and votes, and the list of days on which a new question can close.
 * The days are counted on the New York calendar but held as UTC midnights, so each formatter has
 * to fit the kind of date it gets.
 */
import { DAY } from '../../../../records/time.ts';
import type { Question, Vote } from '../../../../records/trading/create.ts';
import { lab } from '../../../core/page/prices.ts';
import { cityNow } from '../../../shared/city-clock.ts';
import { pts, usd } from '../../../shared/format.ts';

const ZONE = 'America/New_York';
/** The hour in New York until which today can be selected. */
const LAST_HOUR = 10;
const MAX_DAYS = 10;

const dayThere = new Intl.DateTimeFormat('en-GB', {
  weekday: 'short',
  day: 'numeric',
  month: 'short',
  timeZone: ZONE,
});
/**
 * Names the UTC midnights made in nyDays. In New York's zone they would fall on the evening
 * before.
 */
const dayName = new Intl.DateTimeFormat('en-GB', {
  weekday: 'short',
  day: 'numeric',
  month: 'short',
  timeZone: 'UTC',
});
/**
 * The Swedish format gives "2026-03-02 09:59", which splits into an ISO date and a time.
 */
const clockThere = new Intl.DateTimeFormat('sv-SE', {
  dateStyle: 'short',
  timeStyle: 'short',
  timeZone: ZONE,
});

export function qText({
  symbol,
  dir,
  level,
  resolve_at,
}: Pick<Question, 'symbol' | 'dir' | 'level' | 'resolve_at'>) {
  return `Will ${lab(symbol)} close ${dir} ${usd(level)} on ${dayThere.format(new Date(resolve_at))}?`;
}

export function sideOf(side: boolean | null) {
  return side ? 'YES' : 'NO';
}

/** The player's vote, and its payout once there is one. */
export function voteText({ side, stake, payout }: Vote) {
  if (payout === null) return `You voted ${sideOf(side)} with ${pts(stake)} points`;
  return `You: ${sideOf(side)} ${pts(stake)} → got ${pts(payout)} back`;
}

/** The selectable days in New York, with their names. */
export function nyDays(now = new Date(cityNow())): [day: string, text: string][] {
  const [today = '', time = ''] = clockThere.format(now).split(' ');
  const days: [string, string][] = [];
  // Ten weekdays take at most 15 steps, from a Friday after the last hour, so the bound of 16
  // never cuts the list short.
  for (let ahead = 0; days.length < MAX_DAYS && ahead < 16; ahead++) {
    const date = new Date(Date.parse(today) + ahead * DAY);
    // Sunday is 0 and Saturday is 6, the two days that 6 divides.
    const isWeekend = date.getUTCDay() % 6 === 0;
    if (isWeekend || (!ahead && Number.parseInt(time, 10) >= LAST_HOUR)) continue;
    days.push([date.toISOString().slice(0, 10), ahead ? dayName.format(date) : 'today']);
  }
  return days;
}
