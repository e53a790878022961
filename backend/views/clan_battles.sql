-- Each week's battle while it is on. The ten best count who have been members in it, as a clan has ten places: so nothing
-- is gained by taking members in and out.
select
  week, clan,
  sum(score) filter (where place <= 10)::int as score,
  coalesce(round(avg(ret_pct) filter (where not removed), 2), 0) as avg_ret
from (
  select *, row_number() over (partition by week, clan order by score desc) as place from clan_fighters
) ranked
group by week, clan
