-- Players' shares in memes, valued at what selling all of them would bring.
select
  handle_key, memes.id as meme_id, ticker, picture as image_path, qty, worth as value, 100 * (worth / cost - 1) as pnl_pct
from meme_shares
join desk_accounts on desk_accounts.player = meme_shares.player
join players on players.id = meme_shares.player
join memes on memes.id = meme_shares.meme,
lateral (select * from meme_steps where meme_steps.meme = memes.id order by at desc limit 1) latest,
lateral (
  select least(
    meme_proceeds(qty, meme_price(latest, now())), most_back(desk_accounts, cost, (select max(week) from desk_weeks))
  ) as worth
) its
