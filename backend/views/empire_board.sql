-- Whoever owns anything, with what it was all worth a moment ago. Neighbours and AI traders compete with nobody: both are
-- bots here.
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
