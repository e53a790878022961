import { dayOf, minuteOf } from '../../../records/day.ts';
import { DAY, MINUTE, WEEK } from '../../../records/time.ts';
import type { Metric, WeekReport } from '../../../records/trading/trader.ts';
import { dateOf, startOfWeek } from '../../../records/week.ts';
import { type Reading, reads } from '../../define.ts';

/** What all players have done this week, and last week up to the same time. */
export const korl_week_stats = reads({}, async (call): Promise<WeekReport> => {
  const { now } = call;
  const monday = startOfWeek(now);
  // The city only knows on which day something was done, not when.
  const dayPart = (minuteOf(now) * MINUTE) / DAY;
  const before = await countBetween(call, new Date(+monday - WEEK), new Date(+now - WEEK), dayPart);
  const last = Object.entries(before).map(([metric, number]) => [`${metric}_prev`, number]);
  const mood = await call.one<{ score: number }>`select score from page.korl_mood`;
  return {
    week_start: dateOf(monday),
    mood: mood?.score ?? null,
    ...(await countBetween(call, monday, now)),
    ...Object.fromEntries(last),
  };
});

/** `part` is the part of the last day that counts. Games are those of the city. */
async function countBetween(call: Reading, from: Date, to: Date, part = 1) {
  const [first, last] = [dayOf(from), dayOf(to)];
  const counted = await call.one<Record<Metric, number>>`select
    (select coalesce(round(sum(amount * case day when ${last} then ${part}::float else 1 end)), 0) from doings
      where event in ('playArcade', 'playGolf', 'race') and day between ${first} and ${last}) as games,
    (select count(*) from predictions where at between ${from} and ${to}) as predictions,
    (select coalesce(round(sum(case came when ${last} then ${part}::float else 1 end)), 0) from (
      select min(day) as came from doings where event = 'playDay' and day between ${first} and ${last} group by player
    ) visitors) as players,
    (select count(*) from memes where listed_at between ${from} and ${to}) as memes,
    (select count(*) from desk_trades where at between ${from} and ${to}) as trades,
    (select count(distinct player) from desk_trades where at between ${from} and ${to}) as traders,
    (select count(*) from price_calls where at between ${from} and ${to}) as calls`;
  return { games: 0, players: 0, trades: 0, traders: 0, predictions: 0, calls: 0, memes: 0, ...counted };
}
