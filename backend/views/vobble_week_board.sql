select
  race_rounds.id as round_id, handle, progress + activity + trading as points, coalesce(picks, 0) as picks,
  coalesce(correct, 0) as correct, desk_points, place
from race join race_rounds using (week) join players on players.id = player
left join prediction_results on round = race_rounds.id and prediction_results.player = race.player
where place is not null
