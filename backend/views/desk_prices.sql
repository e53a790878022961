-- The desk always trades at the city's own prices, even if it knows those of a real market.
select symbol, price, at as updated_at
from assets, lateral (
  select price, at from asset_prices where asset_prices.symbol = assets.symbol order by slot desc limit 1
) latest
