select
  clans.id, name, tag, motto, logo, level, xp, is_open as open, created_at,
  (row_number() over (order by coalesce(score, 0) desc, created_at, clans.id))::int as live_rank,
  coalesce(score, 0) as score,
  coalesce(members, 0)::int as members,
  coalesce(wins, 0)::int as wins,
  is_bot,
  coalesce(avg_ret, 0) as avg_ret
from clans
left join (
  select clan, count(*) as members from players where clan is not null group by clan
) crowds on crowds.clan = clans.id
left join page.clan_battles battle on battle.clan = clans.id and week = (select max(week) from clan_fighters)
left join (
  select clan, count(*) as wins from clan_weeks where rank = 1 and score > 0 group by clan
) won on won.clan = clans.id
