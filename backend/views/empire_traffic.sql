-- Vehicles that aren't parked on a driveway, with the driver's first plot. Small craft are rented out.
with driven as (
  select coalesce(rider, owner) as driver, vehicles.model, skin
  from vehicles left join craft_rides on vehicle = vehicles.id and until > now()
  where x is null
  union all
  select rider, model, null from craft_rides where vehicle is null and until > now()
)
select handle, model, driven.skin, kind, home[1] as x, home[2] as y
from driven
join around_lately on player = driver
join players on players.id = driver
join car_models on code = model
left join (select owner, min(array[x, y]) as home from plots group by owner) homes on homes.owner = driver
