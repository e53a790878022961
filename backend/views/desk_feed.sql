-- Newest first, without copied trades, which would hide all others.
select desk_trades.id, handle, handle_key, symbol, action, via, amount, pnl_pct, at as created_at
from desk_trades join players on players.id = player
where via is distinct from 'copy'
order by desk_trades.id desc
