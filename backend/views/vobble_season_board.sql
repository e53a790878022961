-- The same for each month: a week belongs to the one in which its race ended.
select
  date_trunc('month', week + 4)::date as season, handle,
  sum(progress + activity + trading) as points, 0 as picks, 0 as correct, count(*) as weeks
from race join players on players.id = player
where place is not null
group by season, players.id
