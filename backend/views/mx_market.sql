-- The memes that are traded, each with its price now and a day ago.
select
  memes.id as meme_id, ticker, picture as image_path, handle, work, listed_at as created_at,
  meme_price(latest, now()) as price,
  coalesce(
    (
      select meme_price(meme_steps, now() - interval '1 day') from meme_steps
      where meme = memes.id and at <= now() - interval '1 day' order by at desc limit 1
    ),
    (select price from meme_steps where meme = memes.id order by at limit 1)
  ) as price_24h,
  (select count(*) from meme_votes where meme = memes.id and counts) as likes,
  (select count(*) from meme_shares where meme = memes.id) as holders,
  (select count(*) from meme_shares where meme = memes.id and counts) as known_holders
from memes join players on players.id = maker,
  lateral (select * from meme_steps where meme = memes.id order by at desc limit 1) latest
where gone_at is null
