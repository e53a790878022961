-- Totals of all weeks. Includes guests and AI traders, who predict without being in the race.
select
  handle, handle_key, coalesce(points, 0) as points, coalesce(picks, 0) as picks, coalesce(correct, 0) as correct, weeks,
  wins, medals
from players,
lateral (
  select
    sum(progress + activity + trading) as points, count(*) as weeks, count(*) filter (where place = 1) as wins,
    count(*) filter (where place <= 3) as medals
  from race where player = players.id and place is not null
) raced,
lateral (
  select sum(picks) as picks, sum(correct) as correct
  from prediction_results join race_rounds on id = round
  where player = players.id and closed_at is not null
) predicted
where weeks > 0 or picks > 0
