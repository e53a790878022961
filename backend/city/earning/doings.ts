/** What players do that counts for goals. `aims.ts` tells how far somebody is with one. */
import { dayOf } from '../../../records/day.ts';
import type { Action, GameEvent } from '../../content/events.ts';
import { type Call, type Player, type Reading, together } from '../../define.ts';
import { noteForRace } from '../contests/race.ts';
import { noteForSeason } from './season-days.ts';

/** Notes it in the call that does it, so that nothing counts which was undone. */
export async function note(call: Call, player: Player, event: Action, amount = 1) {
  await together([noteBeside(call, player, event, amount), noteForRace(call, player.id, { isHere: true })]);
}

/** The same for what comes of something that is noted, too: that the player is here has been said. */
export async function noteBeside(call: Call, { id }: Player, event: Action, amount = 1) {
  await call.all`insert into doings values (${id}, ${event}, ${dayOf(call.now)}, ${amount})
    on conflict (player, event, day) do update set amount = doings.amount + excluded.amount`;
  await noteForSeason(call, id, event);
}

/** Notes the first visit of a day. To be here is not yet to do something. */
export async function noteVisit(call: Call, { id }: Player) {
  await call.all`insert into doings values (${id}, 'playDay', ${dayOf(call.now)}, 1) on conflict do nothing`;
  await noteForSeason(call, id, 'playDay');
}

/** How much of some things players have done together, in all or since a day written YYYY-MM-DD. */
export async function done(
  call: Reading,
  players: string[],
  events: readonly GameEvent[],
  since = '-infinity',
) {
  const sums = await call.all<{ event: Action; amount: number }>`select event, sum(amount)::bigint as amount
    from doings where player = any(${players}) and event = any(${events}) and day >= ${since}::date group by event`;
  return new Map(sums.map(({ event, amount }) => [event, amount]));
}
