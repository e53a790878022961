-- Each vehicle at its driveway, else at its owner's first plot.
select handle, model, vehicles.skin, kind, coalesce(vehicles.x, home[1]) as x, coalesce(vehicles.y, home[2]) as y
from vehicles
join players on players.id = vehicles.owner
join car_models on code = model
left join (select owner, min(array[x, y]) as home from plots group by owner) homes on homes.owner = vehicles.owner
