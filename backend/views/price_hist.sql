-- Prices of the last 14 days, one for each half hour of trading.
select symbol, slot as at, price from asset_prices
where slot > now() - interval '14 days' and extract(minute from slot) in (0, 30)
