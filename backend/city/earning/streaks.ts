import { dayOf } from '../../../records/day.ts';
import type { Reading } from '../../define.ts';

const LOOKED_AT = 30;

/**
 * The day from which on a streak still runs: yesterday, or the last one before it on which the city was open for longer than
 * it stood still. Where it is open for some hours a day, each day counts.
 */
export async function streaksRunFrom(call: Reading) {
  const today = dayOf(call.now);
  const last = await call.one<{ day: string }>`select coalesce(max(day), ${today}::date - 1) as day
    from generate_series(1, ${LOOKED_AT}::int) ago,
      lateral (select ${today}::date - ago as day) its,
      lateral (select day::timestamp at time zone 'Europe/Amsterdam' as begins,
        (day + 1)::timestamp at time zone 'Europe/Amsterdam' as ends) hours
    where (ends - begins) / 2 > (
      select coalesce(sum(least(ended_at, ends) - greatest(began_at, begins)), interval '0') from standstills
      where ended_at > begins and began_at < ends)`;
  return last?.day ?? today;
}
