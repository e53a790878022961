-- This week's likes, without AI players, who can't win.
select handle, count(*)::int as likes
from likes join players on players.id = liked
where week = date_trunc('week', now(), 'UTC') and account is not null
group by handle
