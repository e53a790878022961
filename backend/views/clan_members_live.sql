-- AI players don't fight in battles.
select
  players.clan as clan_id, handle, handle_key, clan_role as role,
  coalesce(ret_pct, 0) as ret_pct,
  coalesce(trade_days, 0) as trade_days,
  coalesce(preds, 0) as preds,
  coalesce(score, 0) as score,
  coalesce(clan_since, created_at) as joined_at
from players
left join clan_fighters on player = players.id and clan_fighters.clan = players.clan
  and week = (select max(week) from clan_fighters)
where players.clan is not null
