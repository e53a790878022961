-- What everything has cost, for each half hour of trading in 14 days.
select symbol, slot as at, price from asset_prices
where slot > now() - interval '14 days' and extract(minute from slot) in (0, 30)
