select
  questions.id, symbol, dir, level, resolve_at, resolve_at - interval '1 hour' as lock_at, handle, handle_key,
  latest_price(symbol) as price_now, voters, yes + house_points(house, yes, no) as yes_pts,
  no + house_points(house, no, yes) as no_pts, house, resolved_at, outcome, price_end
from questions join players on players.id = asker
