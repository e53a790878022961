/** The traders' results of the week, updated every minute. */
import { dateOf, startOfWeek } from '../../../../records/week.ts';
import { type Call, everyWithContext } from '../../../define.ts';
import { inPlayerBatches } from './player-batches.ts';
import { valueAccounts } from './values.ts';

/** Values change with the prices. Includes traders who hold nothing any more, but have only now entered the race. */
export const deskValues = everyWithContext(60, async (context) => {
  if (context.settings.vobbleOff) return;
  await context.atomic(endDuels);
  const holders = (call: Call, after: string, count: number) =>
    call.all<{ player: string }>`select player from (
        (select distinct player from desk_positions where player > ${after} order by player limit ${count})
        union
        (select player from race join desk_results using (week, player)
          where week = ${dateOf(startOfWeek(call.now))} and desk_points is null and player > ${after}
          order by player limit ${count})
      ) traders order by player limit ${count}`;
  await inPlayerBatches(context, holders, valueAccounts);
});

/** Opens this week, and ends the duels of earlier ones. Both traders are notified. */
async function endDuels(call: Call) {
  const week = dateOf(startOfWeek(call.now));
  await call.all`insert into desk_weeks values (${week}) on conflict do nothing`;
  await call.all`with ended as (
      select duels.id, desk_points(coalesce(one.pct, 0)) as one, desk_points(coalesce(other.pct, 0)) as other
      from duels
      left join desk_results one on one.week = duels.week and one.player = challenger
      left join desk_results other on other.week = duels.week and other.player = challenged
      where status = 'active' and duels.week < ${week}
    ), done as (
      update duels set status = 'done', challenger_points = ended.one, challenged_points = ended.other,
        winner = case when ended.one > ended.other then challenger when ended.one < ended.other then challenged end
      from ended where ended.id = duels.id returning challenger, challenged, ended.one - ended.other as ahead
    )
    insert into desk_news (player, at, kind, about, points)
    select challenger, ${call.now}::timestamptz, 'duel', handle, ahead from done join players on id = challenged
    union all select challenged, ${call.now}, 'duel', handle, -ahead from done join players on id = challenger`;
}
