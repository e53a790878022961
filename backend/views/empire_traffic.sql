-- Each vehicle at its driveway, else at its owner's first plot.
select handle, model, vehicles.skin, kind, coalesce(vehicles.x, home.x) as x, coalesce(vehicles.y, home.y) as y
from vehicles
join players on players.id = vehicles.owner
join car_models on code = model
left join (select distinct on (owner) owner, x, y from plots order by owner, x, y) home on home.owner = vehicles.owner
