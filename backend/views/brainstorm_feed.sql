-- Where players see prices going, and what has become of it.
select
  handle, handle_key, symbol, direction, target, price as price_at_call, coin_price(symbol, now()) as price_now,
  at as created_at
from price_calls join players on players.id = player
