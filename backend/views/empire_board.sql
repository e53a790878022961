-- Whoever owns anything, with the worth of it all: a plot counts with what the city was paid for it until a home, shop or
-- service stands there, and vehicles with half their price.
select
  handle,
  (select max(level) from levels where worth <= value) as level,
  value,
  (select tag from clans where id = clan) as clan,
  balance < 0 as debt,
  is_bot
from (
  select
    handle, clan, balance, is_bot,
    coalesce(sum(
      case when item = 'big_part' or kind <> 'deco' or svc is not null then land else least(paid, land) end
      + coalesce(worth[upg + 1], 0)
    ), 0)::bigint + (select coalesce(sum(paid), 0) / 2 from vehicles where owner = players.id)::bigint as value
  from players
  left join plots on owner = players.id
  left join items on code = item
  where handle <> 'deduvevu' and players.id in (select owner from plots union all select owner from vehicles)
  group by players.id
) empires
