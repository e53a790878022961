select clans.id as clan_id, code
from clans
left join (
  select
    clan,
    min(rank) filter (where score > 0) as best,
    count(*) filter (where rank = 1 and score > 0) as wins,
    count(*) filter (where ret_pct > 0) as green,
    sum(challenges) as challenges,
    bool_or(all_clear) as all_clear
  from clan_weeks group by clan
) past on past.clan = clans.id,
lateral (values
  ('clan_founded', true),
  ('clan_full', was_full),
  ('clan_podium', best <= 3),
  ('clan_winner', wins >= 1),
  ('clan_hattrick', wins >= 3),
  ('clan_green', green >= 4),
  ('clan_challenger', challenges >= 10),
  ('clan_all_clear', all_clear),
  ('clan_veteran', created_at < now() - interval '30 days'),
  ('clan_lv10', level >= 10)
) badges (code, is_earned)
where is_earned
