-- Portfolios that can be copied. Popularity only counts real players.
select
  name, handle, handle_key, coalesce(followers, 0) as followers, coalesce(known_followers, 0) as known_followers,
  coalesce(100 * profit / 100000, 0) as total_pct, coalesce(pct, 0) as week_pct, coalesce(value, 100000) as value
from funds
join players on players.id = funds.manager
left join desk_accounts on desk_accounts.player = funds.manager
left join desk_results on desk_results.player = funds.manager and week = (select max(week) from desk_weeks)
left join (
  select manager, count(*) as followers, count(*) filter (where counts) as known_followers
  from fund_followers group by manager
) copying on copying.manager = funds.manager
where is_open
