-- Level n ends at 100 n + 10 n (n - 1) points. The highest level is 30.
select
  handle,
  handle_key,
  xp,
  least(30, 1 + floor((sqrt(8100 + 40 * xp) - 90) / 20))::int as level,
  account is not null as verified
from players
where xp > 0
