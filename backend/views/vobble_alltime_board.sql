select
  handle, handle_key, sum(progress + activity + trading) as points, 0 as picks, 0 as correct, count(*) as weeks,
  count(*) filter (where place = 1) as wins,
  count(*) filter (where place <= 3) as medals
from race join players on players.id = player
where place is not null
group by players.id
