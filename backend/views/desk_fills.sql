select desk_trades.id, handle_key, symbol, action, amount, pnl_pct, at as created_at
from desk_trades join players on players.id = player
