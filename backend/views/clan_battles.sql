-- Only a clan's ten best fighters count, including those who left, so that swapping members gains nothing.
select
  week, clan,
  sum(score) filter (where place <= 10)::int as score,
  coalesce(round(avg(ret_pct) filter (where not removed), 2), 0) as avg_ret
from (
  select *, row_number() over (partition by week, clan order by score desc) as place from clan_fighters
) ranked
group by week, clan
