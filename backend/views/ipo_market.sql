-- Companies founded by players. Those with few real holders come last.
with held as (
  select venture, count(*) as holders, count(*) filter (where counts) as known_holders
  from venture_shares group by venture
)
select
  ventures.id, ticker, name, pitch, handle, emoji as logo_emoji, color as logo_color, 1 + sold / 1000 as price,
  coalesce((
    select price from venture_trades
    where venture = ventures.id and at < now() - interval '24 hours' order by at desc, venture_trades.id desc limit 1
  ), 1) as price_24h,
  sold * (1 + sold / 1000) as mcap, coalesce(holders, 0) as holders, coalesce(known_holders, 0) as known_holders,
  ventures.created_at
from ventures
join players on players.id = maker
left join held on held.venture = ventures.id
where kind = 'ipo' and not is_hidden
order by known_holders desc, ventures.id desc
