select (select max(id) from share_orders) as latest, (select max(over_at) from share_trades) as traded
