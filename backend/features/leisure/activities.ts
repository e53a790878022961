/** Activities that are limited per day, or that need a rest in between. */
import { dayOf } from '../../../records/day.ts';
import type { Call, Player, Reading } from '../../define.ts';

interface Activity {
  what: string;
  day: string;
  times: number;
  at: Date;
}

/** How often the player has done it today, and when they last did. */
export async function activityOf(call: Reading, { id }: Player, activity: string) {
  // Reads all activities, as most callers need several, and the query is cached.
  const activities = await call.all<Activity>`select what, day, times, at from pastimes where player = ${id}`;
  const last = activities.find((each) => each.what === activity);
  const today = dayOf(call.now);
  return { times: last?.day === today ? last.times : 0, at: last?.at ?? null };
}

/** Counts an activity, and returns how often it was done that day. */
export async function countActivity(call: Call, { id }: Player, activity: string, day = dayOf(call.now)) {
  const counted = await call.one<Activity>`insert into pastimes as known (player, what, day, times, at)
    values (${id}, ${activity}, ${day}, 1, ${call.now})
    on conflict (player, what) do update set day = excluded.day, at = excluded.at,
      times = case when known.day = excluded.day then known.times + 1 else 1 end
    returning times`;
  return counted?.times ?? 1;
}
