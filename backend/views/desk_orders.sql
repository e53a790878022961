select
  desk_orders.id, handle_key, kind, desk_orders.symbol, desk_orders.amount, trigger_price, desk_orders.created_at, status,
  closed_at, price, pnl, pnl_pct
from desk_orders
join players on players.id = desk_orders.player
left join desk_trades on desk_trades.id = trade
