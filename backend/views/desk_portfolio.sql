-- Open positions at the latest prices. Losses are limited to the stake.
select
  handle_key, symbol, side, qty, avg_price,
  case side when 'long' then qty * price else qty * greatest(0, 2 * avg_price - price) end as value,
  case side when 'long' then 100 * (price / avg_price - 1) else 100 * greatest(-1, 1 - price / avg_price) end as pnl_pct,
  opened_at
from desk_positions join players on players.id = player,
  lateral (select latest_price(symbol) as price) latest
