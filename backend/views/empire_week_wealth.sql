-- The weekly race. Neighbours and AI traders don't take part.
select
  week as week_start, handle, growth, progress + activity as zezo_points, pct,
  days as active_days, progress as progress_pts, activity as activity_pts
from race join players on players.id = player
where progress + activity > 0
