-- The best and worst trades closed this week, from 1,000 points on.
select kind, rk, handle, src, asset, pnl_pct, pnl
from (
  select
    handle, src, asset, pnl_pct, pnl,
    case when pnl > 0 then 'gain' else 'loss' end as kind,
    row_number() over (partition by pnl > 0 order by abs(pnl_pct) desc, at, trades.id) as rk
  from (
    select id, player, at, 'desk' as src, symbol as asset, amount, pnl, pnl_pct from desk_trades
    where via is distinct from 'copy'
    union all
    select meme_trades.id, player, at, 'meme', ticker, amount, pnl, pnl_pct
    from meme_trades join memes on memes.id = meme
  ) trades join players on players.id = player
  where pnl <> 0 and amount >= 1000 and at >= date_trunc('week', now() at time zone 'UTC') at time zone 'UTC'
) trades
where rk <= 10
