/** The data for the charts of traders. */
import { type Call, everyWithContext } from '../../../define.ts';
import { inPlayerBatches } from './player-batches.ts';

/** Keeps a point per hour for a week, and one per day after that, as a chart reads no more than 2,000. */
export const deskHistory = everyWithContext(3600, async (context) => {
  if (context.settings.vobbleOff) return;
  await context.atomic(saveIndex);
  await inPlayerBatches(context, changed, saveValues);
  await context.atomic(
    (call) => call.all`delete from desk_history
      where not stays and at < ${call.now}::timestamptz - interval '7 days'`,
  );
});

/** The S&P 500 is the price of its fund in each hour of trading. Some prices of older days are deleted already. */
function saveIndex(call: Call) {
  return call.all`insert into desk_history (player, at, value, stays)
    select null, slot, price, hour = 1 from (
      select slot, price, row_number() over (partition by (slot at time zone 'UTC')::date order by slot) as hour
      from asset_prices where symbol = 'SPY' and extract(minute from slot) = 0
        and slot >= date_trunc('day', ${call.now}::timestamptz - interval '14 days', 'UTC')
    ) hours where hour = 1 or slot >= ${call.now}::timestamptz - interval '7 days'
    on conflict do nothing`;
}

/** Accounts whose value has changed since the last point. Charts repeat the last value until there is a new one. */
function changed(call: Call, after: string, count: number) {
  return call.all<{ player: string }>`select player from desk_accounts
    where player > ${after} and value is distinct from (
      select value from desk_history where desk_history.player = desk_accounts.player order by at desc limit 1
    ) order by player limit ${count}`;
}

function saveValues(call: Call, players: string[]) {
  return call.all`insert into desk_history (player, at, value, stays)
    select player, ${call.now}, value, coalesce(last.at < date_trunc('day', ${call.now}::timestamptz, 'UTC'), true)
    from desk_accounts left join lateral (
      select at from desk_history where desk_history.player = desk_accounts.player order by at desc limit 1
    ) last on true
    where player = any(${players})`;
}
