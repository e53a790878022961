-- The part of a player's net worth that was paid for in $KORL or AVAX. It doesn't count for races.
create view bought_worths as
select owner as player, sum(worth)::bigint as worth
from (
  select owner, worth from far_places
  union all
  select owner, value from village_homes
  union all
  select owner, land from lake_lots
) bought
group by owner;
