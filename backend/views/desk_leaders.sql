select
  handle, handle_key, cash, value, coalesce(pct, 0) as week_pct, 100 * profit / 100000 as total_pct, fills
from desk_accounts
join players on players.id = player
left join desk_results on desk_results.player = desk_accounts.player and week = (select max(week) from desk_weeks)
