-- Statistics by trader. The best of a day wins its sprint; AI traders can't.
select
  handle_key,
  count(*) as trades,
  count(pnl_pct) as closed,
  round(100.0 * count(*) filter (where pnl_pct > 0) / nullif(count(pnl_pct), 0)) as win_rate,
  max(pnl_pct) as best_pct,
  min(pnl_pct) as worst_pct,
  coalesce(sum(pnl), 0) as realized,
  extract(epoch from avg(at - opened_at)) / 3600 as avg_hold_h,
  mode() within group (order by symbol) as fav_symbol,
  (
    select count(*) from desk_days own
    where own.player = players.id and pct > 0 and day < (now() at time zone 'Europe/Amsterdam')::date and not exists (
      select from desk_days better join players others on others.id = better.player
      where better.day = own.day and better.pct > own.pct and not others.is_bot
    )
  ) as sprint_wins
from desk_trades join players on players.id = player
group by players.id
