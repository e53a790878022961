-- Badges for trades at the desk, memes and creations. Guests don't count towards popularity.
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
where is_earned or exists (
  select from experience where player = players.id and source = 'badge' and occasion = code
)
union all
select handle_key, code
from players,
lateral (
  select
    bool_or(kind = 'etf') as etf, bool_or(kind = 'ipo') as company, max(holders) filter (where kind = 'etf') as etf_holders,
    max(sold * (1 + sold / 1000)) filter (where kind = 'ipo' and holders >= 3) as worth
  from ventures, lateral (
    select count(*) filter (where counts) as holders from venture_shares where venture = ventures.id
  ) held
  where maker = players.id
) listed,
lateral (select count(*) as followers from fund_followers where manager = players.id and counts) copying,
lateral (
  select count(*) filter (where result <> 'miss') as hits, count(*) filter (where result = 'target') as reached
  from analyst_notes where player = players.id
) noted,
lateral (
  select max(known) as answers from questions, lateral (
    select count(*) filter (where counts) as known from question_votes where question = questions.id
  ) its
  where asker = players.id
) asked,
lateral (
  select count(*) as won from question_votes own
  where player = players.id and payout > stake and 3 <= (
    select count(*) from question_votes where question = own.question and counts
  )
) voted,
lateral (values
  ('etf_issuer', etf),
  ('etf_hot', etf_holders >= 5),
  ('ipo_founder', company),
  ('unicorn', worth >= 50000),
  ('fund_manager', followers >= 3),
  ('top_analyst', hits >= 5),
  ('bullseye', reached >= 1),
  ('question_master', answers >= 3),
  ('crowd_wisdom', won >= 3)
) badges (code, is_earned)
where is_earned or exists (
  select from experience where player = players.id and source = 'badge' and occasion = code
)
