/** A season is a calendar month. Its days begin at midnight UTC. */
import { dateOf, startOfDate } from '../../../records/week.ts';
import type { Action } from '../../content/events.ts';
import { seasonKinds, seasonRules } from '../../content/goals/season.ts';
import type { Call, Reading } from '../../define.ts';

/** Stands for playing at all. */
const VISIT = 'visit';

const kinds = new Map<Action, string>([
  ['playDay', VISIT],
  ...Object.entries(seasonKinds).flatMap(([kind, events]) =>
    events.map((event): [Action, string] => [event, kind]),
  ),
]);

/** Each kind of activity counts once a day. */
export async function countForSeason(call: Call, player: string, event: Action) {
  const kind = kinds.get(event);
  if (!kind) return;
  await call.all`insert into season_days values (${player}, ${dateOf(call.now)}, ${kind}) on conflict do nothing`;
}

/** Experience by month, given by its first day. `today` is a part of it. */
export function xpSince(call: Reading, player: string, month: string) {
  const { day, kind, kinds_max, attack } = seasonRules;
  return call.all<{ month: string; xp: number; today: number }>`
    select date_trunc('month', day)::date as month, sum(xp)::int as xp,
      coalesce(sum(xp) filter (where day = ${dateOf(call.now)}::date), 0)::int as today
    from (
      select day, ${day}::int + ${kind}::int * least(${kinds_max}::int, count(*) filter (where kind <> ${VISIT})) as xp
      from season_days where player = ${player} and day >= ${month}::date group by day
      union all
      select (at at time zone 'UTC')::date, ${attack}::int from clan_attacks
      where player = ${player} and fight = 'clash' and at >= ${startOfDate(month)}
    ) as gained group by 1`;
}
