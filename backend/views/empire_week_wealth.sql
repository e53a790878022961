-- The weekly race in the order of its prizes. AI players and AI traders don't take part.
select
  week as week_start, handle, growth, progress + activity + trading as zezo_points, pct,
  days as active_days, progress as progress_pts, activity as activity_pts, trading as trading_pts,
  row_number() over (
    partition by week order by progress + activity + trading desc, growth desc, reached_at, player
  ) as place
from race join players on players.id = player
where progress + activity + trading > 0
