-- The latest known prices. With a real market, orders get a newer one.
select symbol, price, at as updated_at
from assets, lateral (
  select price, at from asset_prices where asset_prices.symbol = assets.symbol order by slot desc limit 1
) latest
