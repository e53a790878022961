select handle, pct, value, is_bot
from desk_days join players on players.id = desk_days.player left join desk_accounts using (player)
where day = (now() at time zone 'Europe/Amsterdam')::date
order by pct desc
