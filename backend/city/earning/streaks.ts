import { dayOf, STREAK } from '../../../records/day.ts';
import { DAY } from '../../../records/time.ts';
import { dateOf } from '../../../records/week.ts';
import type { CoinName } from '../../content/coins.ts';
import type { Player, Reading } from '../../define.ts';

const DAYS_TO_CHECK = 30;

export interface LastClaim {
  day: string;
  streak: number;
}

/**
 * A streak lasts until the next day, and for at least 48 hours: the game's midnight is in the evening in New York, and
 * at noon in Auckland. The last claim's hour is in the ledger, under `names`.
 */
export async function streakOf(
  call: Reading,
  { id }: Player,
  last: LastClaim | undefined,
  ...names: CoinName[]
) {
  const claimed = last?.day === dayOf(call.now);
  const isRunning = last && ((await wasLastDay(call, last)) || (await isRecent(call, id, last, names)));
  return { claimed, streak: isRunning ? last.streak : 0 };
}

async function isRecent(call: Reading, player: string, { day }: LastClaim, names: CoinName[]) {
  const since = new Date(call.now.getTime() - STREAK);
  // The ledger is long, and only recent claims are found fast.
  if (day < dayOf(since)) return false;
  const paid = await call.one<{ at: Date }>`select at from ledger
    where player = ${player} and kind = any(${names}) order by id desc limit 1`;
  return paid !== undefined && paid.at >= since;
}

/**
 * The last day that counts is yesterday, or the last one before with at least half of the usual opening hours. So
 * streaks survive downtime, such as weekends in a city that only runs for a class.
 */
async function wasLastDay(call: Reading, { day }: LastClaim) {
  const today = dayOf(call.now);
  // Checked first, as it's true for most players.
  if (day >= dateOf(new Date(Date.parse(today) - DAY))) return true;
  const last = await call.one<{ day: string }>`with lately as materialized (
      select * from standstills where ended_at > ${today}::date - ${DAYS_TO_CHECK + 1}::int
    ), days as (
      select day, ends - begins - coalesce(
        sum(least(ended_at, ends) - greatest(began_at, begins)) filter (where began_at is not null), interval '0'
      ) as open
      from (select min(done_at) as founded from steps) city, generate_series(1, ${DAYS_TO_CHECK}::int) ago,
        lateral (select ${today}::date - ago as day) its,
        lateral (select greatest(founded, day::timestamp at time zone 'Europe/Amsterdam') as begins,
          (day + 1)::timestamp at time zone 'Europe/Amsterdam' as ends) hours
        left join lately on ended_at > begins and began_at < ends
      where ends > founded group by day, begins, ends
    )
    select day from days where open > interval '0' and open >= (select max(open) / 2 from days) order by day desc limit 1`;
  return last !== undefined && day >= last.day;
}
