-- All clans with this week's battle. The ten best count who have been members this week, as a clan has ten places.
select
  clans.id, name, tag, motto, logo, level, xp, is_open as open, created_at,
  (row_number() over (order by coalesce(score, 0) desc, created_at, clans.id))::int as live_rank,
  coalesce(score, 0)::int as score,
  coalesce(members, 0)::int as members,
  coalesce(wins, 0)::int as wins,
  is_bot,
  avg_ret
from clans
left join (
  select clan, count(*) as members from players where clan is not null group by clan
) crowds on crowds.clan = clans.id
left join (
  select clan, sum(score) filter (where place <= 10) as score,
    round(avg(ret_pct) filter (where not removed), 2) as avg_ret
  from (
    select *, row_number() over (partition by clan order by score desc) as place
    from clan_fighters where week = (select max(week) from clan_fighters)
  ) ranked group by clan
) battle on battle.clan = clans.id
left join (
  select clan, count(*) as wins from clan_weeks where rank = 1 and score > 0 group by clan
) won on won.clan = clans.id
