/** What players do that counts for goals. Missions, quests and every other goal ask here. */
import { dayOf } from '../../../records/day.ts';
import type { Action } from '../../content/events.ts';
import type { Call, Player, Reading } from '../../define.ts';
import { noteForRace } from '../contests/race.ts';

/** Notes it in the call that does it, so that nothing counts which was undone. */
export async function note(call: Call, { id }: Player, event: Action, amount = 1) {
  await call.all`insert into doings values (${id}, ${event}, ${dayOf(call.now)}, ${amount})
    on conflict (player, event, day) do update set amount = doings.amount + excluded.amount`;
  await noteForRace(call, id, { isHere: true });
}

/** How much of it a player has done, in all or since a day written YYYY-MM-DD. */
export async function done(call: Reading, { id }: Player, event: Action, since = '-infinity') {
  const sum = await call.one<{ amount: number }>`select coalesce(sum(amount), 0)::bigint as amount from doings
    where player = ${id} and event = ${event} and day >= ${since}::date`;
  return sum?.amount ?? 0;
}
