/** Records what players do, for `aims.ts`. */
import { dayOf } from '../../../records/day.ts';
import type { Action, GameEvent } from '../../content/events.ts';
import { type Call, type Player, type Reading, together } from '../../define.ts';
import { countForRace } from '../contests/race.ts';
import { countForSeason } from './season-days.ts';

/** Call this in the transaction of the action, so that a rollback removes both. */
export async function recordAction(call: Call, player: Player, event: Action, amount = 1) {
  await together([
    recordSideEffect(call, player, event, amount),
    countForRace(call, player.id, { isHere: true }),
  ]);
}

/** Call this for side effects, and for players who aren't active themselves, such as sellers. */
export async function recordSideEffect(call: Call, { id }: Player, event: Action, amount = 1) {
  await call.all`insert into doings values (${id}, ${event}, ${dayOf(call.now)}, ${amount})
    on conflict (player, event, day) do update set amount = doings.amount + excluded.amount`;
  await countForSeason(call, id, event);
}

/** A visit alone doesn't count as activity. */
export async function recordVisit(call: Call, { id }: Player) {
  await call.all`insert into doings values (${id}, 'playDay', ${dayOf(call.now)}, 1) on conflict do nothing`;
  await countForSeason(call, id, 'playDay');
}

/** Sums up what these players have done together, in total or since a day (YYYY-MM-DD). */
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
