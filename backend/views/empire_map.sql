-- What the board tells is looked up for each owner, as far fewer players own a plot than anything at all.
with owners as materialized (
  select players.id, players.handle, level, empire.clan, debt
  from (select distinct owner from plots) owning join players on players.id = owner
  left join lateral (
    select * from page.empire_board board where board.handle = players.handle limit 1
  ) empire on true
)
select
  plots.x, plots.y, handle, item, level, clan, debt, rot, plots.skin, design, custom_cost, nullif(upg, 0) as upg,
  built_at, damaged_at, damage_kind, model as car, vehicles.skin as car_skin
from plots
join owners on owners.id = plots.owner
left join vehicles on vehicles.x = plots.x and vehicles.y = plots.y
