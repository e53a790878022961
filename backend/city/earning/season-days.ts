/** What players do in a season. Seasons are months in UTC, and so are their days. */
import { dateOf } from '../../../records/week.ts';
import type { Action } from '../../content/events.ts';
import { seasonKinds, seasonRules } from '../../content/goals/season.ts';
import type { Call, Reading } from '../../define.ts';

/** Stands for being here at all. */
const VISIT = 'visit';

const kinds = new Map<Action, string>([
  ['playDay', VISIT],
  ...Object.entries(seasonKinds).flatMap(([kind, events]) =>
    events.map((event): [Action, string] => [event, kind]),
  ),
]);

/** Notes what counts for the season: each kind of thing once a day. */
export async function noteForSeason(call: Call, player: string, event: Action) {
  const kind = kinds.get(event);
  if (!kind) return;
  await call.all`insert into season_days values (${player}, ${dateOf(call.now)}, ${kind}) on conflict do nothing`;
}

/** Experience for the days from one time to another, and for today. */
export async function daysXp(call: Reading, player: string, from: Date, until: Date) {
  const { day, kind, kinds_max } = seasonRules;
  const sum = await call.one<{ xp: number; today: number }>`
    select coalesce(sum(xp), 0)::int as xp,
      coalesce(sum(xp) filter (where day = ${dateOf(call.now)}::date), 0)::int as today
    from (
      select day, ${day}::int + ${kind}::int * least(${kinds_max}::int, count(*) filter (where kind <> ${VISIT})) as xp
      from season_days where player = ${player} and day >= ${dateOf(from)}::date and day < ${dateOf(until)}::date
      group by day
    ) as days`;
  return sum ?? { xp: 0, today: 0 };
}
