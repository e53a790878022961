-- All players who own something, with their last known net worth. `is_bot` includes AI players, as they don't compete.
select
  handle,
  (select max(level) from levels where worth <= worths.value) as level,
  worths.value,
  tag as clan,
  balance < 0 as debt,
  players.is_bot or account is null as is_bot
from worths
join players on players.id = worths.player
left join clans on clans.id = players.clan
where worths.value > 0 and handle <> 'deduvevu'
