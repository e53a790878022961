-- What the desk trades at: the exchange's own prices, also where the city knows those of a market outside.
select symbol, price, at as updated_at
from assets, lateral (
  select price, at from asset_prices where asset_prices.symbol = assets.symbol order by slot desc limit 1
) latest
