-- Each vehicle that doesn't stand on a driveway, with its owner's first plot.
select handle, model, vehicles.skin, kind, home[1] as x, home[2] as y
from vehicles
join players on players.id = vehicles.owner
join car_models on code = model
left join (select owner, min(array[x, y]) as home from plots group by owner) homes on homes.owner = vehicles.owner
where vehicles.x is null
