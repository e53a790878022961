import { dayOf } from '../../../../records/day.ts';
import { MINUTE } from '../../../../records/time.ts';
import { dateOf, raceEnds, startOfWeek } from '../../../../records/week.ts';
import type { Call } from '../../../define.ts';
import { countTrading } from '../race-part.ts';

/** How long before midnight the results of a day are final. Later trades count for the next day. */
const DAY_CLOSES_BEFORE_MS = 2 * MINUTE;

/** Updates accounts to the latest prices. Results are relative to the most points that were available in that time. */
export async function valueAccounts(call: Call, players: string[]) {
  const day = dayOf(new Date(call.now.getTime() + DAY_CLOSES_BEFORE_MS));
  const week = dateOf(startOfWeek(call.now));
  await call.all`insert into desk_weeks values (${week}) on conflict do nothing`;
  await call.all`
    with prices as materialized (
      select symbol, latest_price(symbol) as price
      from (select distinct symbol from desk_positions where player = any(${players})) held
    ), held as (
      select player, sum(qty * avg_price) as cost,
        sum(case side when 'long' then qty * price else qty * greatest(0, 2 * avg_price - price) end) as worth
      from desk_positions join prices using (symbol) where player = any(${players}) group by player
    ), accounts as (
      select player, value as value_before, profit as profit_before,
        cash + invested + coalesce(worth, 0) as value, realized + coalesce(worth - cost, 0) as profit
      from desk_accounts left join held using (player) where player = any(${players})
    ), daily as (
      insert into desk_days (day, player, pct, profit_before, value_before)
      select ${day}::date, accounts.player, desk_pct(profit - began_profit, most, value), began_profit, most
      from accounts left join desk_days known on known.player = accounts.player and known.day = ${day}, lateral (
        select coalesce(known.profit_before, accounts.profit_before) as began_profit,
          greatest(coalesce(known.value_before, accounts.value_before),
            value - profit + coalesce(known.profit_before, accounts.profit_before)) as most
      ) began
      on conflict (day, player) do update set pct = excluded.pct, value_before = excluded.value_before
    ), weekly as (
      insert into desk_results (week, player, pct, profit_before, value_before)
      select ${week}::date, accounts.player, desk_pct(profit - began_profit, most, value), began_profit, most
      from accounts left join desk_results known on known.player = accounts.player and known.week = ${week}, lateral (
        select coalesce(known.profit_before, accounts.profit_before) as began_profit,
          greatest(coalesce(known.value_before, accounts.value_before),
            value - profit + coalesce(known.profit_before, accounts.profit_before)) as most
      ) began
      on conflict (week, player) do update set pct = excluded.pct, value_before = excluded.value_before
    )
    update desk_accounts set value = accounts.value, profit = accounts.profit
    from accounts where desk_accounts.player = accounts.player`;
  await countForRace(call, players);
}

/** Adds the trading results to the weekly race. Players who do nothing else don't take part in it. */
async function countForRace(call: Call, players: string[]) {
  const monday = startOfWeek(call.now);
  if (call.now >= raceEnds(monday)) return;
  const week = dateOf(monday);
  const changed = await call.all<{
    player: string;
  }>`update race set desk_points = desk_points(desk_results.pct)
    from desk_results
    where race.week = ${week} and race.player = any(${players})
      and desk_results.week = race.week and desk_results.player = race.player
      and race.desk_points is distinct from desk_points(desk_results.pct)
    returning race.player`;
  if (changed.length)
    await countTrading(
      call,
      week,
      changed.map(({ player }) => player),
    );
}
