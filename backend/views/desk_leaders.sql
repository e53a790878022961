select handle, handle_key, cash, value, week_pct, total_pct, fills
from desk_accounts join players on players.id = player
