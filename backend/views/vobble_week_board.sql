-- What players reached in the weeks that are over. Predictions once added theirs.
select
  race_rounds.id as round_id, handle, progress + activity + trading as points, 0 as picks, 0 as correct, desk_points,
  place
from race join race_rounds using (week) join players on players.id = player
where place is not null
