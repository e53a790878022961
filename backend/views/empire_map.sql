-- What the board tells is joined to the owners first, as there are far fewer of them than plots.
with owners as materialized (
  select players.id, handle, level, empire_board.clan, debt
  from players left join page.empire_board using (handle)
)
select
  plots.x, plots.y, handle, item, level, clan, debt, rot, plots.skin, design, custom_cost, nullif(upg, 0) as upg,
  built_at, damaged_at, damage_kind, model as car, vehicles.skin as car_skin
from plots
join owners on owners.id = plots.owner
left join vehicles on vehicles.x = plots.x and vehicles.y = plots.y
