-- What players hold, at what selling it now would bring.
select
  handle_key, meme as meme_id, ticker, picture as image_path, qty, value, 100 * (value / cost - 1) as pnl_pct
from meme_shares join players on players.id = player join memes on memes.id = meme,
  lateral (
    select meme_proceeds(qty, meme_price(meme_steps, now())) as value from meme_steps
    where meme_steps.meme = memes.id order by at desc limit 1
  ) worth
