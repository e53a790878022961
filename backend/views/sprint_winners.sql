-- The best three with a gain on each of the last eight days, without AI traders. Days are decided two minutes before midnight.
select day, place, handle, pct
from (
  select day, handle, pct, row_number() over (partition by day order by pct desc, handle_key) as place
  from desk_days join players on players.id = player
  where not is_bot and pct > 0 and day > current_date - 8
    and day < ((now() + interval '2 minutes') at time zone 'Europe/Amsterdam')::date
) days
where place <= 3
