-- Predictions of past weeks. Current ones are hidden, so that players can't copy them.
select
  round as round_id, handle, handle_key, symbol, direction, leverage, target, high_target, low_target, top_pick, mult,
  points
from predictions
join players on players.id = player
join race_rounds on race_rounds.id = round
where closed_at is not null and points is not null
