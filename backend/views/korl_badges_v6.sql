-- What players have earned at the trading desk, and with memes.
select handle_key, code
from players,
lateral (
  select
    count(*) as trades, max(pnl_pct) as best, min(pnl_pct) as worst, max(at - opened_at) as longest,
    max(pnl_pct) filter (where action = 'cover') as best_short,
    min(at - opened_at) filter (where action = 'sell') as shortest,
    bool_or(
      pnl > 0 and extract(isodow from opened_at at time zone 'America/New_York') < 6
      and (opened_at at time zone 'America/New_York')::time >= '9:30'
      and (opened_at at time zone 'America/New_York')::time < '9:40'
    ) as at_the_bell
  from desk_trades where player = players.id
) past,
lateral (
  select count(*) as memes, max(holds) as most_held, max(pnl_pct) as best_sale
  from meme_trades where player = players.id
) in_memes,
lateral (values
  ('bear_slayer', best_short >= 5),
  ('diamond', longest >= interval '7 days'),
  ('active_trader', trades >= 50),
  ('bell_ringer', at_the_bell),
  ('moon_shot', best >= 50),
  ('bought_top', worst <= -25),
  ('paper', shortest < interval '1 minute'),
  ('meme_investor', memes > 0),
  ('meme_early', best_sale >= 200 or exists (
    select from meme_shares, lateral (
      select meme_price(meme_steps, now()) as price from meme_steps
      where meme_steps.meme = meme_shares.meme order by at desc limit 1
    ) latest
    where player = players.id and qty * price >= 3 * cost
  )),
  ('meme_whale', most_held >= 5)
) badges (code, is_earned)
where is_earned
