-- Each vehicle at its driveway, else at its owner's first plot.
select handle, model, vehicles.skin, kind, coalesce(vehicles.x, home.x) as x, coalesce(vehicles.y, home.y) as y
from vehicles
join players on players.id = vehicles.owner
join car_models on code = model
left join lateral (select x, y from plots where plots.owner = vehicles.owner order by x, y limit 1) home on true
