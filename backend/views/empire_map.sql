select
  plots.x, plots.y, players.handle, item, level, empire_board.clan, debt, rot, plots.skin, design, nullif(upg, 0) as upg,
  built_at, damaged_at, damage_kind, model as car, vehicles.skin as car_skin
from plots
join players on players.id = plots.owner
left join page.empire_board on empire_board.handle = players.handle
left join vehicles on vehicles.x = plots.x and vehicles.y = plots.y
