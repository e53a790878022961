-- Scales generated prices from before the first recorded price to match it. Otherwise, prices would jump in a new
-- city's first week.
create or replace function price_at(asset text, at timestamptz) returns numeric
language sql stable as $$
  select coalesce(
    (select round(price::numeric, 8) from asset_prices
      where symbol = asset and slot <= price_at.at order by slot desc limit 1),
    (select round((price * first_price_at(asset, price_at.at) / first_price_at(asset, slot))::numeric, 8)
      from asset_prices where symbol = asset order by slot limit 1),
    first_price_at(asset, price_at.at)
  )
$$;
