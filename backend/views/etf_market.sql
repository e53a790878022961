-- Baskets of assets at the latest prices. Those with few real holders come last.
with prices as materialized (
  select symbol, latest_price(symbol) as price, price_at(symbol, now() - interval '24 hours')::float as price_before
  from (select distinct symbol from etf_parts) used
), valued as (
  select
    etf, sum(qty * price) as nav, sum(qty * price_before) as nav_before,
    json_agg(json_build_object('symbol', symbol, 'weight', weight) order by place) as parts
  from etf_parts join prices using (symbol) group by etf
), held as (
  select venture, count(*) as holders, count(*) filter (where counts) as known_holders, sum(qty) as qty
  from venture_shares group by venture
)
select
  ventures.id, ticker, name, handle, parts, nav,
  case when ventures.created_at < now() - interval '24 hours' then nav_before else 100 end as nav_24h,
  nav - 100 as return_pct, coalesce(holders, 0) as holders, coalesce(known_holders, 0) as known_holders,
  coalesce(qty, 0) * nav as invested, ventures.created_at
from ventures
join valued on etf = ventures.id
join players on players.id = maker
left join held on held.venture = ventures.id
order by known_holders desc, ventures.id desc
