import { dayOf } from '../../../records/day.ts';
import { DAY } from '../../../records/time.ts';
import { dateOf } from '../../../records/week.ts';
import type { Reading } from '../../define.ts';

const LOOKED_AT = 30;

/**
 * The day from which on a streak still runs: yesterday, or the last one before it on which the city was open for longer than
 * it stood still. Where it is open for some hours a day, each day counts.
 */
export async function streaksRunFrom(call: Reading) {
  const today = dayOf(call.now);
  // Each reading of a player asks for it: days are looked at one by one, and nearly always the first one will do.
  const last = await call.one<{ day: string }>`select day
    from (select ${today}::date - ago as day from generate_series(1, ${LOOKED_AT}::int) ago order by day desc) days,
      lateral (select day::timestamp at time zone 'Europe/Amsterdam' as begins,
        (day + 1)::timestamp at time zone 'Europe/Amsterdam' as ends) hours
    where (ends - begins) / 2 > (
      select coalesce(sum(least(ended_at, ends) - greatest(began_at, begins)), interval '0') from standstills
      where ended_at > begins and began_at < ends)
    order by day desc limit 1`;
  return last?.day ?? dateOf(new Date(Date.parse(today) - DAY));
}
