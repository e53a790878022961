select
  memes.id as meme_id, ticker, picture as image_path, handle, work, listed_at as created_at,
  meme_price(latest, now()) as price, coalesce(meme_price(past, now() - interval '1 day'), first.price) as price_24h,
  coalesce(likes, 0) as likes, coalesce(holders, 0) as holders, coalesce(known_holders, 0) as known_holders
from memes join players on players.id = maker
left join (select meme, count(*) as likes from meme_votes where counts group by meme) votes on votes.meme = memes.id
left join (
  select meme, count(*) as holders, count(*) filter (where counts) as known_holders from meme_shares group by meme
) shares on shares.meme = memes.id
join lateral (select * from meme_steps where meme = memes.id order by at desc limit 1) latest on true
join lateral (select price from meme_steps where meme = memes.id order by at limit 1) first on true
left join lateral (
  select * from meme_steps where meme = memes.id and at <= now() - interval '1 day' order by at desc limit 1
) past on true
where gone_at is null
