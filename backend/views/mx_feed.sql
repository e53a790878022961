select meme_trades.id, handle, action, ticker, amount, pnl_pct, at as created_at
from meme_trades join players on players.id = player join memes on memes.id = meme
order by meme_trades.id desc
