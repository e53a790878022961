-- A player's messages, gifts, requests and notices, without those caused by players whom they have blocked. Includes
-- sent messages, for the player's other devices.
select receiver as player, 'message' as kind, max(id) as latest, count(*) filter (where not seen) as new
from messages where at <= now() group by receiver
union all
select sender, 'written', max(id), null from messages where at <= now() group by sender
union all
select receiver, 'gift', max(id), count(*) from gifts where not told group by receiver
union all
select followed, 'request', null, count(*) from follows
where accepted_at is null and asked_at <= now() group by followed
union all
select player, 'notice', max(id), count(*) from notices
where not told and at <= now() and coalesce(until > now(), true)
  and not exists (select from blocks where blocks.player = notices.player and blocked = sender)
group by player
union all
select player, 'settled', max(id), count(*) from notices where is_over group by player
