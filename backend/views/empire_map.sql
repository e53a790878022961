-- Levels come from the last known net worth. Looked up by owner, as few players own plots.
with owners as materialized (
  select
    players.id, handle, tag as clan, balance < 0 as debt,
    case when handle <> 'deduvevu' then (select max(level) from levels where worth <= coalesce(value, 0)) end as level
  from (select distinct owner from plots) owning
  join players on players.id = owner
  left join worths on worths.player = players.id
  left join clans on clans.id = players.clan
)
select
  plots.x, plots.y, handle, item, level, clan, debt, rot, plots.skin, design, custom_cost,
  drawn_by as designer, nullif(upg, 0) as upg, built_at, damaged_at, damage_kind, model as car, vehicles.skin as car_skin
from plots
join owners on owners.id = plots.owner
left join (select id, handle as drawn_by from players) designers on designers.id = designer
left join vehicles on vehicles.x = plots.x and vehicles.y = plots.y
