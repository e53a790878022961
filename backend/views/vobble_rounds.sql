-- The weeks of the race, with the times for predictions. The next one appears after Friday's closing bell.
select
  id, row_number() over (order by week)::int as number, week as week_start,
  opens_at as lock_at, closes_at as bell_at, ends_at as close_at,
  case when closed_at is null then 'open' else 'settled' end as status
from race_rounds left join prediction_rounds on round = id
