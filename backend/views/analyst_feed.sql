select
  analyst_notes.id, rating, symbol, target, price_at, price as price_now, price_due, horizon, note, handle, handle_key, is_bot,
  analyst_notes.created_at, due_at, result
from analyst_notes join players on players.id = player, lateral (select latest_price(symbol) as price) latest
order by analyst_notes.id desc
